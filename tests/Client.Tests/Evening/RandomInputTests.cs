using System.Globalization;
using System.Text.RegularExpressions;
using Records;

namespace Client.Tests.Evening;

/// <summary>Random clicks, drags and keys.</summary>
public class RandomInputTests : GameplayTest
{
    /// <summary>How many actions each seed does. The build on the server does more.</summary>
    static readonly int actionCount = GetTestSize("RANDOM_ACTIONS", 200);

    static readonly TimeSpan year = TimeSpan.FromDays(365);

    protected override string StartingZoo => "1C";

    /// <summary>
    /// Acts while screens still open and close. There is always a way back to the zoo, and the save is the same after a restart. Halfway,
    /// the computer's clock jumps ahead by a year; when it is right again, nothing may wait for that year.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_gets_stuck(int seed)
    {
        var (random, lastActions) = (new Random(seed), new Queue<string>());
        CollectPendingRewards();
        for (var i = 1; i <= actionCount; i++)
        {
            if (i == actionCount / 2) TestClock.Jump(year);
            if (lastActions.Count > 12) lastActions.Dequeue();
            lastActions.Enqueue(DoRandomAction(random));
            Assert.True(Errors.Count == 0, Describe(string.Join('\n', Errors)));
            if (i % 10 > 0) continue;
            Hand.Wait(2, 0.1f);
            Assert.True(HasScreenOfState, Describe($"{StatesController.I.state} without its screen"));
            for (var attempt = 0; attempt < 12 && !IsInZooView; attempt++)
            {
                Player.PressKeys(Key.Escape);
                Hand.Wait(1, 0.1f);
            }
            Assert.True(IsInZooView, Describe($"no way out of {FabricUIController.TopScreen?.Node.Name ?? $"{StatesController.I.state}"}"));
        }
        RestartAndCompare();
        Restart(() => TestClock.Jump(-year));
        Assert.DoesNotContain(Regex.Matches(JsonUtils.SerializeJson(AppModel.OwnSave), @"\b\d{13}\b"),
            timestamp => long.Parse(timestamp.Value, CultureInfo.InvariantCulture) > AppModel.GetTimestamp() + year.TotalMilliseconds / 2);

        string Describe(string problem) => $"{string.Join("; ", lastActions)}: {problem}";
    }

    /// <summary>True when the screen that belongs to the current state is open.</summary>
    static bool HasScreenOfState => StatesController.I.state switch
    {
        CloseUpState => FabricUIController.IsSceneLoaded(GameScenes.Habitat) || FabricUIController.IsSceneLoaded(GameScenes.Animal_Farm),
        var state => FabricUIController.IsPageOpen || state!.Menu is not { } menu || FabricUIController.IsSceneLoaded(menu),
    };

    static bool IsInZooView => FabricUIController.TopScreen == null && StatesController.I.state is DefaultState;

    /// <summary>Returns a description of what it did.</summary>
    string DoRandomAction(Random random)
    {
        var buttons = Ui.Root.GetAllInChildren<Button>().FindAll(button => Finger.IsReachable(button.Node));
        var button = buttons.Count > 0 && random.Next(3) > 0 ? buttons[random.Next(buttons.Count)] : null;
        var position = button == null ? new(random.Next(Window.Width), random.Next(Window.Height)) : Finger.Middle(button.Node);
        var action = random.Next(6);
        var target = button?.Node.Name ?? $"{WorldPicking.FindAt<GridElement>(position)?.type} {position}";
        switch (action)
        {
            case 0:
                Click(position, 1);
                break;
            case 1 or 2:
                Click(position, 2);
                break;
            case 3:
                Click(position, 1);
                WaitBriefly(random);
                Player.PressKeys(Key.Escape);
                break;
            case 4:
                Click(position, 1);
                WaitBriefly(random);
                Player.PressKeys(Key.Return);
                break;
            default:
                Hand.Drag(position, position + new Vector2(0, 60), new(random.Next(Window.Width), random.Next(Window.Height)));
                break;
        }
        WaitBriefly(random);
        return $"{((string[])["click", "two clicks", "two clicks", "click and Escape", "click and Return", "drag"])[action]} on {target}";
    }

    void Click(Vector2 position, int times)
    {
        for (var i = 0; i < times; i++) Hand.TapQuickly(position);
    }

    /// <summary>Mostly too short for an animation to end.</summary>
    void WaitBriefly(Random random) => Hand.Wait(0.3f * random.Next(4), 0.05f);
}
