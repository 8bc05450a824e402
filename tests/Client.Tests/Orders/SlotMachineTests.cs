namespace Client.Tests.Orders;

public class SlotMachineTests
{
    [Fact]
    public void A_drum_slows_down_in_four_stages() =>
        Assert.Equal([(0, 17), (2, 16), (4, 15), (6, 13), (8, 2)],
            Enumerable.Range(0, 63).CountBy(step => SlotMachineRow.GetStepIntervals(step, 63)).Select(stage => (stage.Key, stage.Value)));
}
