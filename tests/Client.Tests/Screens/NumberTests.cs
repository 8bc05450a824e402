using System.Text.RegularExpressions;
using Gallery;

namespace Client.Tests.Screens;

public partial class NumberTests : ClientTest
{
    protected override string StartingZoo => "level22";

    [GeneratedRegex(@"\d{4}")]
    static partial Regex NumberWithoutSeparator { get; }

    [Fact]
    public void All_screens_separate_the_thousands_of_a_player_who_has_thousands_of_everything()
    {
        foreach (var item in PrivateSave.getGameItems()) item.setAmount(1234);
        foreach (var money in PrivateSave.getCurrencies()) money.setAmount(12_345);
        var faults = new List<string>();
        foreach (var name in (string[])["zoo", "barn-shelves", "barn-sale", "barn-full", "barn-larger", "recipe", "seeds", "orders", "farm",
            "lions", "care-item", "rescue", "build-enclosures", "build-decorations", "special", "market", "workshop", "workshop-store",
            "new-land", "ranks", "next-level", "tasks", "daily-bonus"])
        {
            Scene.Reset();
            Array.Find(Scene.All, scene => scene.Name == name)!.Open();
            Wait(1.2, frame: 0.1f);
            foreach (var tooltip in Ui.Root.GetAllInChildren<Tooltip>().Where(tooltip => tooltip.Node.ActiveInTree)) tooltip.ShowBubble();
            faults.AddRange(Ui.Root.GetAllInChildren<Label>().Where(label => NumberWithoutSeparator.IsMatch(label.Text))
                .Select(label => $"{name}: {label.Text}"));
        }
        Assert.Equal([], faults.Distinct());
    }
}
