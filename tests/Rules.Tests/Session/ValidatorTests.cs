using com.bcv.qx.shared_session.validator;

namespace Rules.Tests;

public class ValidatorTests
{
    [Theory]
    [InlineData(-20, 20, 19, 0, 1, 0)]
    [InlineData(-20, 20, 19, 1, 1, 1)]
    [InlineData(19, 20, 19, 0, 0, 2)]
    [InlineData(5, 3, 5, 3, 0, 3)]
    public void A_playable_configuration_has_an_area_and_a_barn(int left, int top, int right, int bottom, int barns, int errors)
    {
        var zoo = new TestZoo();
        zoo.Data.setBarnUpgrades([.. zoo.Data.getBarnUpgrades().Take(barns)]);
        zoo.Data.getWorld()
            .setPlayableArea(new AreaGameData().setTopLeftX(left).setTopLeftY(top).setBottomRightX(right).setBottomRightY(bottom));
        var result = new Validator(zoo.Data, zoo.State).validateGameData();
        Assert.Equal((errors == 0, errors), (result.isValid(), result.getErrors().Count));
    }
}
