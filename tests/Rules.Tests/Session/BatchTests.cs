using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;

namespace Rules.Tests;

public class BatchTests
{
    [Theory, InlineData(9, true, 3), InlineData(1500, false, 2)]
    public void A_batch_runs_each_command_at_its_time_until_one_fails(int failing, bool succeeds, int run)
    {
        BatchedDtoItem<ErrorDto>[] calls =
            [.. new[] { 0, 1500, 4000 }.Select(offset => new BatchedDtoItem<ErrorDto>(new ErrorDto(offset), offset))];
        List<long> times = [];
        BatchedCallExecutor.setCurTimeMillis(10_000);

        var done = BatchedCallExecutor.executeBatchedCall(calls, dto => dto.getCode() == failing ? new(WRONG_INPUT, "no") : new(true),
            times.Add, 500);

        Assert.Equal(succeeds, done);
        Assert.Equal(new long[] { 9_500, 11_000, 13_500 }.Take(run), times);
        if (!succeeds)
            Assert.Equal((WRONG_INPUT, "no"),
                (BatchedCallExecutor.getLastError().getCode(), BatchedCallExecutor.getLastError().getMessage()));
    }

    [Fact]
    public void A_meter_speaks_when_the_work_is_done()
    {
        var meter = ExecutionMeter.create("Load: ", "barn");
        Assert.Equal("", meter.ToString());
        meter.complete();
        Assert.Matches(@"^Load: barn was executed on \d+ms\.$", meter.ToString());
    }
}
