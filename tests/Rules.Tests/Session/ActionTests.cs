namespace Rules.Tests;

public class ActionTests
{
    [Theory, InlineData(false, false, "validated"), InlineData(false, true, "validated, done"), InlineData(true, false, "done")]
    public void An_action_is_carried_out_when_it_is_valid_or_nobody_asks(bool skipsValidation, bool valid, string steps)
    {
        var action = new Step(valid);
        Assert.Equal(valid || skipsValidation, action.execute(skipsValidation).getState());
        Assert.Equal(steps, string.Join(", ", action.Steps));
    }

    [Fact]
    public void A_function_answers_with_its_value_or_as_a_refused_command()
    {
        Assert.Null(new FunctionResult<string>(null).asControllerResult());
        Assert.Equal("bread", new FunctionResult<string>("bread").asControllerResult());
        var refused = Assert.IsType<SessionHandlerResult>(new FunctionResult<string>(0, "no").asControllerResult());
        Assert.Equal((false, 0, "no"), (refused.getState(), refused.getErrorCode(), refused.getErrorMessage()));
    }

    sealed class Step(bool valid) : SessionAction(new(), new())
    {
        public List<string> Steps { get; } = [];

        public override SessionHandlerResult validate() => Noted("validated", valid);
        public override SessionHandlerResult rawExecute() => Noted("done", true);

        SessionHandlerResult Noted(string step, bool succeeds)
        {
            Steps.Add(step);
            return new(succeeds);
        }
    }
}
