using Gallery;

namespace Client.Tests.Screens;

/// <summary>Many people click everything twice. That must do the same as a single click.</summary>
public class DoubleClickTests : ClientTest
{
    /// <summary>Wider buttons are backgrounds.</summary>
    const float MaxButtonWidth = 700;

    /// <summary>The seconds between the two presses; 0 for a single click.</summary>
    static readonly float[] pauses = [0, 0.2f, 0.4f];

    /// <summary>The ends of the names of buttons that count each click, because players tap them quickly on purpose.</summary>
    static readonly string[] quickButtons =
    [
        "recipe/cell", // orders one more piece
        "Habitat/corner/medal", // a care item, which serves one more animal
        "Quests/card, ready/button green", // collects the reward of one more task
    ];

    /// <summary>Screens whose buttons are tried before those of others, beginning with the last one.</summary>
    static readonly string[] firstScreens = ["barn-shelves", "workshop-store", "lions", "settings"];

    /// <summary>How many buttons are tried. With DOUBLE_CLICKS=999 that is each one.</summary>
    static readonly int buttonCount = GetTestSize("DOUBLE_CLICKS", 24);

    /// <summary>A zoo with every kind of shop.</summary>
    protected override string StartingZoo => "level22";

    [Fact]
    public void A_double_click_does_the_same_as_a_single_one()
    {
        var (faults, triedButtons) = (new List<string>(), new HashSet<(string, Vector2)>());
        // The developers' tools change the whole game.
        foreach (var scene in Scene.All.Where(scene => !scene.Name.StartsWith("dev-"))
            .OrderByDescending(scene => Array.IndexOf(firstScreens, scene.Name)))
        {
            if (triedButtons.Count >= buttonCount) break;
            Open(scene);
            foreach (var (name, point) in FindButtons().Take(buttonCount - triedButtons.Count).ToList())
            {
                if (!triedButtons.Add((name, point)) || quickButtons.Any(name.EndsWith)
                    || HaveSameResult(pause => Click(scene, point, pause))) continue;
                // Perhaps the first click has used something up. So each one gets a new game.
                var results = new List<string>();
                if (!HaveSameResult(pause =>
                    {
                        StartNewGame();
                        results.Add(Click(scene, point, pause));
                        return results[^1];
                    }))
                    faults.Add($"{scene.Name}, {name} at {point}:\n    {string.Join("\n    ", results)}");
            }
        }
        Assert.True(faults.Count == 0, "A double click does something else than a single one:\n" + string.Join('\n', faults));

        static bool HaveSameResult(Func<float, string> click) => pauses.Select(click).Distinct().Count() == 1;
    }

    /// <summary>A tap on a price opens a question, whose main button appears under the finger.</summary>
    [Fact]
    public void A_series_of_quick_taps_never_confirms_a_purchase()
    {
        var (cash, price, finger) = OpenExpensiveStore();
        for (var i = 0; i < 12; i++) finger.TapQuickly(price, pauseSeconds: 0.15f);
        Assert.Equal(cash, Money(CurrencyType.CASH));
        finger.Wait(0.5f);
        finger.Tap(price);
        Assert.True(Money(CurrencyType.CASH) < cash);
    }

    [Fact]
    public void A_player_who_goes_on_tapping_a_price_is_not_ignored_for_ever()
    {
        var (cash, price, finger) = OpenExpensiveStore();
        for (var i = 0; i < 12; i++) finger.TapQuickly(price, pauseSeconds: 0.35f);
        Assert.True(Money(CurrencyType.CASH) < cash);
    }

    /// <summary>Opens the workshop's store, where the player can afford something that costs many banknotes.</summary>
    (int Cash, Vector2 Price, Finger Finger) OpenExpensiveStore()
    {
        GameRules.Balance.addAmount(CurrencyType.CASH, 500);
        Open(Scene.All.First(scene => scene.Name == "workshop-store"));
        return (Money(CurrencyType.CASH), Finger.Middle(WidgetKey.Find("store new 1")!), new(Host, Player));
    }

    /// <summary>Shows a screen, always with the same content, and waits until all its buttons accept clicks.</summary>
    void Open(Scene scene)
    {
        Rng.Shared = new(1);
        Scene.Reset();
        scene.Open();
        Wait(1.2, frame: 0.1f);
    }

    /// <summary>Opens a screen, clicks once or twice, and waits until everything that the clicks have opened is there.</summary>
    /// <param name="pause">The seconds between the two presses; 0 for a single click.</param>
    /// <returns>Everything that has changed.</returns>
    string Click(Scene scene, Vector2 point, float pause)
    {
        Open(scene);
        var (wasVisiting, before, finger) = (AppModel.isOtherPlayer, CountEverything(), new Finger(Host, Player));
        finger.TapQuickly(point, pauseSeconds: pause - 0.05f);
        if (pause > 0) finger.TapQuickly(point);
        Wait(1.2 - pause, frame: 0.1f);
        var changes = DescribeChanges(before, CountEverything());
        // The click may have begun a visit or a restart.
        if (AppModel.isOtherPlayer != wasVisiting || CloudTransition.IsRunning || !GameStatus.IsReady) StartNewGame();
        return changes;
    }

    void StartNewGame() => Restart(() => Array.ForEach(Directory.GetFiles(Folder), File.Delete));

    /// <summary>All buttons of screens that the player can click now.</summary>
    IEnumerable<(string Name, Vector2 Point)> FindButtons() =>
        from button in Ui.Root.GetAllInChildren<Button>()
        let node = button.Node
        where button.Clicked.Any && node.Get<HitBox>() is { Size.X: < MaxButtonWidth } && node.GetInParents<MenuAnimator>() != null
        let point = Finger.Middle(node)
        where new Rect(0, 0, Window.Width, Window.Height).Contains(point) && Ui.FindNodeAt(point) == node
        select ($"{node.GetInParents<MenuAnimator>()!.Scene}/{node.Parent?.Name}/{node.Name}", point);

    /// <summary>The amounts of everything that a click can change: what the player owns, and what can be touched on which screen.</summary>
    static Dictionary<string, int> CountEverything()
    {
        var counts = PrivateSave.getGameItems().ToDictionary(item => item.getId(), item => item.getAmount());
        foreach (var money in PrivateSave.getCurrencies()) counts[$"currency {money.getId()}"] = money.getAmount();
        counts[StatesController.I.state!.GetType().Name] = 1;
        foreach (var screen in Ui.Root.GetAllInChildren<MenuAnimator>())
            foreach (var box in screen.Node.GetAllInChildren<HitBox>())
            {
                var key = $"{screen.Node.Name}/{box.Node.Parent?.Name}/{box.Node.Name}";
                counts[key] = counts.GetValueOrDefault(key) + 1;
            }
        return counts;
    }

    /// <summary>Lists everything of which there is more or less than before.</summary>
    static string DescribeChanges(Dictionary<string, int> before, Dictionary<string, int> after) =>
        string.Join(", ", from thing in before.Keys.Union(after.Keys).Order(StringComparer.Ordinal)
                          let change = after.GetValueOrDefault(thing) - before.GetValueOrDefault(thing)
                          where change != 0
                          select $"{thing} {change:+0;-0}");
}
