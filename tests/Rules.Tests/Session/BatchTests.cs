using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;

namespace Rules.Tests;

public class BatchTests
{
    [Theory, InlineData(9, true, 3), InlineData(1500, false, 2)]
    public void A_batch_runs_each_command_at_its_time_until_one_fails(int failingCode, bool succeeds, int runCount)
    {
        BatchedDtoItem<ErrorDto>[] calls =
            [.. new[] { 0, 1500, 4000 }.Select(offset => new BatchedDtoItem<ErrorDto>(new ErrorDto(offset), offset))];
        List<long> times = [];
        BatchedCallExecutor.setCurTimeMillis(10_000);

        var done = BatchedCallExecutor.executeBatchedCall(calls, dto => dto.getCode() == failingCode ? new(WRONG_INPUT, "no") : new(true),
            times.Add, 500);

        Assert.Equal(succeeds, done);
        Assert.Equal(new long[] { 9_500, 11_000, 13_500 }.Take(runCount), times);
        if (!succeeds)
            Assert.Equal((WRONG_INPUT, "no"),
                (BatchedCallExecutor.getLastError().getCode(), BatchedCallExecutor.getLastError().getMessage()));
    }

    [Fact]
    public void An_execution_meter_has_no_text_until_it_is_completed()
    {
        var meter = ExecutionMeter.create("Load: ", "barn");
        Assert.Equal("", meter.ToString());
        meter.complete();
        Assert.Matches(@"^Load: barn was executed on \d+ms\.$", meter.ToString());
    }
}
