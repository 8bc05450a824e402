namespace Rules.Tests;

public class ActionTests
{
    [Theory, InlineData(false, false, "validated"), InlineData(false, true, "validated, done"), InlineData(true, false, "done")]
    public void An_action_runs_if_it_is_valid_or_validation_is_skipped(bool skipsValidation, bool valid, string steps)
    {
        var action = new RecordingAction(valid);
        Assert.Equal(valid || skipsValidation, action.execute(skipsValidation).getState());
        Assert.Equal(steps, string.Join(", ", action.Steps));
    }

    [Fact]
    public void A_function_result_returns_its_value_or_a_refusal()
    {
        Assert.Null(new FunctionResult<string>(null).asControllerResult());
        Assert.Equal("bread", new FunctionResult<string>("bread").asControllerResult());
        var refused = Assert.IsType<SessionHandlerResult>(new FunctionResult<string>(0, "no").asControllerResult());
        Assert.Equal((false, 0, "no"), (refused.getState(), refused.getErrorCode(), refused.getErrorMessage()));
    }

    /// <summary>Notes which of its steps are run.</summary>
    sealed class RecordingAction(bool valid) : SessionAction(new(), new())
    {
        public List<string> Steps { get; } = [];

        public override SessionHandlerResult validate() => Record("validated", valid);
        public override SessionHandlerResult rawExecute() => Record("done", true);

        SessionHandlerResult Record(string step, bool succeeds)
        {
            Steps.Add(step);
            return new(succeeds);
        }
    }
}
