using System.Globalization;

namespace Client.Tests.Merge;

/// <summary>Random taps and drags in the whole workshop.</summary>
public class RandomMergeBoardTests : GameplayTest
{
    /// <summary>How many random actions the test does for each row of its data. The full build sets a higher number.</summary>
    static readonly int actionCount = GetTestSize("MERGES", 250);

    protected override string StartingZoo => "1C";

    static VerOrozoPlayerState MergeSave => AppModel.mainPlayerState.getPrivateState().getZooMerge();
    static VerOrozoGameData MergeData => AppModel.GameData.getZooMerge();
    static List<MergeItemPlayerState?> Board => MergeSave.getMergeItemsBoard();

    /// <summary>Everything that the player can gain or lose here.</summary>
    sealed record Wealth(List<string> Pieces, int Energy, int Tokens, int Coins, int Cash, int Experience)
    {
        public static Wealth Current => new(
            [.. Board.OfType<MergeItemPlayerState>().Concat(MergeSave.getMergeItemsStack())
                .Concat(MergeSave.getMergeStorage().getMergeItemsStorage())
                .Select(piece => $"{piece.getId()} {piece.getCurrentLevel()}")],
            GameRules.Merge.getEnergyAmount(), Money(2), Money(0), Money(1), PublicSave.getPlayerLevelExp().getCurrentExp());

        /// <summary>The pieces that are here, but not there.</summary>
        public List<string> GetPiecesMissingIn(Wealth other)
        {
            var remaining = Pieces.ToList();
            foreach (var piece in other.Pieces) remaining.Remove(piece);
            return remaining;
        }

        public override string ToString() => $"{Energy} {Tokens} {Coins} {Cash} {Experience} {string.Join(',', Pieces)}";
    }

    /// <summary>The board always shows what the save contains, and nothing appears or disappears without a reason.</summary>
    /// <param name="pieceCount">The number of pieces on the board at the start.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(42)]
    [InlineData(50)]
    public void The_board_always_shows_the_save(int pieceCount)
    {
        var (random, history) = (new Random(pieceCount), new Queue<string>());
        CollectPendingRewards();
        for (var i = 0; i < actionCount; i++)
        {
            if (!IsWorkshopOpen) OpenWorkshop();
            if (i % 100 == 0) FillBoard(random, pieceCount);
            var (before, tasks) = (Wealth.Current, MergeSave.getCurrentTasks().ToList());
            if (history.Count > 6) history.Dequeue();
            history.Enqueue(DoRandomAction(random));
            Hand.Wait(0.6f, 0.1f);
            Assert.True(Errors.Count == 0, DescribeRun(string.Join('\n', Errors)));
            if (!IsWorkshopOpen) continue;
            Assert.True(IsPossibleChange(before, Wealth.Current, tasks), DescribeRun($"{before} became {Wealth.Current}"));
            Assert.True(Difference is var difference && difference == "", DescribeRun(difference));
            for (var closedScreens = 0; random.Next(3) == 0
                && FabricUIController.TopScreen is { Scene: not GameScenes.Merge_Menu } topScreen; closedScreens++)
            {
                Assert.True(closedScreens < 9, DescribeRun($"no way out of {topScreen.Node.Name}"));
                topScreen.Close();
                Hand.Wait(0.6f, 0.1f);
            }
        }

        string DescribeRun(string problem) => $"{string.Join("; ", history)}: {problem}";
    }

    /// <summary>
    /// False also while the quests are open. The game leads there when banknotes are missing, and the player gains other things there.
    /// </summary>
    static bool IsWorkshopOpen => FabricUIController.IsSceneLoaded(GameScenes.Merge_Menu)
        && !FabricUIController.IsSceneLoaded(GameScenes.Quests);

    void OpenWorkshop()
    {
        while (FabricUIController.TopScreen is { } screen)
        {
            screen.Escape();
            Hand.Wait(1);
        }
        CollectPendingRewards();
        Assert.True(Hand.Press("UI/Main_Menu/Workshop"));
        Hand.Wait(1);
    }

    /// <summary>Replaces all pieces by random ones of low levels, some of them in cobwebs. Energy and producers are full.</summary>
    static void FillBoard(Random random, int pieceCount)
    {
        string[] ids = ["eggs", "eggs", "energy", "token", "box_5", "box_6", "chicken_6", "well_2"];
        for (var cell = 0; cell < Board.Count; cell++) Board[cell] = null;
        foreach (var cell in Enumerable.Range(0, Board.Count).OrderBy(_ => random.Next()).Take(pieceCount))
        {
            var id = ids[random.Next(ids.Length)];
            var producer = MergeData.getOneOfMergeProducers(id);
            var piece = producer == null ? new MergeItemPlayerState()
                : new MergeProducerPlayerState().setCurrentTap(producer.getTapAmount());
            Board[cell] = piece.setId(id).setCurrentLevel(producer?.getLevel() ?? 1 + random.Next(2)).setIsBlocked(random.Next(5) == 0);
        }
        MergeSave.setEnergyTimestampNew(0);
        AppModel.ChangeCount++;
    }

    /// <returns>The action that was taken, for the message of a failed test.</returns>
    string DoRandomAction(Random random)
    {
        var (fromCell, toCell) = (random.Next(Board.Count), random.Next(Board.Count));
        if (random.Next(2) == 0 && Board[fromCell] is { } piece)
            toCell = Math.Max(0, Board.FindLastIndex(other => other != null && other != piece && other.IsSameAs(piece)));
        var buttons = Ui.Root.GetAllInChildren<Button>().FindAll(button => Finger.IsReachable(button.Node)
            && button.Node.GetInParents<MenuAnimator>() == FabricUIController.TopScreen);
        var actionKind = random.Next(10);
        if (FabricUIController.TopScreen is { Scene: not GameScenes.Merge_Menu }) actionKind = 9;
        var (startPosition, endPosition) = (GetCellPosition(fromCell), GetCellPosition(toCell));
        switch (actionKind)
        {
            case < 4:
                Hand.Tap(startPosition);
                return $"tap on {fromCell}";
            case < 6:
                Hand.Drag(startPosition, Vector2.Lerp(startPosition, endPosition, 0.5f), endPosition, endPosition);
                return $"drag from {fromCell} to {toCell}";
            case 6:
                var pressesEscape = random.Next(2) == 0;
                Player.Touch(0, startPosition, TouchPhase.Began);
                Host.Step(0.05f);
                Player.Touch(0, endPosition, TouchPhase.Moved);
                Host.Step(0.05f);
                if (pressesEscape) Player.PressKeys(Key.Escape);
                else Player.SetWindowFocused(false);
                Hand.Wait(0.1f * random.Next(9), 0.05f);
                Player.SetWindowFocused(true);
                Player.Touch(0, endPosition, TouchPhase.Ended);
                Host.Step(0.05f);
                return $"{(pressesEscape ? "Escape" : "another window")} with {fromCell} over {toCell}";
            case 7:
                endPosition =
                    Finger.Middle((random.Next(2) == 0 ? WidgetKey.Find("piece sell") : null) ?? WidgetKey.Find("workshop storage")!);
                Hand.Drag(startPosition, Vector2.Lerp(startPosition, endPosition, 0.5f), endPosition, endPosition);
                return $"drag from {fromCell} to {endPosition}";
            default:
                if (buttons.Count == 0) return "nothing";
                var button = buttons[random.Next(buttons.Count)].Node;
                Hand.Tap(Finger.Middle(button));
                return $"tap on {button.Name} at {Finger.Middle(button)}";
        }
    }

    static Vector2 GetCellPosition(int cell) => Finger.Middle(WidgetKey.Find($"cell {cell % 10 + 1} {cell / 10 + 1}")!);

    /// <summary>Describes the first difference between the board on the screen and the save. Empty if there is none.</summary>
    static string Difference
    {
        get
        {
            var boardNode = MergeBoard.I!.Node;
            var views = boardNode.GetAllInChildren<MergeItemView>().ToList();
            for (var cell = 0; cell < Board.Count; cell++)
            {
                var cellPosition = boardNode.Children.First(node => node.Name == $"cell {cell % 10 + 1} {cell / 10 + 1}").LocalPosition;
                var cellViews = views.FindAll(view => Vector3.Distance(view.Node.LocalPosition, cellPosition) < 1);
                if (cellViews.Count != (Board[cell] == null ? 0 : 1))
                    return $"{cellViews.Count} pieces on cell {cell} show {Board[cell]?.getId()}";
                if (cellViews is not [var view]) continue;
                if (view.Piece != Board[cell] || view.IsBlocked != view.Piece.getIsBlocked()) return $"cell {cell} shows another piece";
                if (Vector3.Distance(view.Node.LocalScale, Vector3.One) > 0.01f) return $"cell {cell} shows a piece in another size";
            }
            return views.Count == Board.Count(piece => piece != null) ? "" : "some pieces lie beside the cells";
        }
    }

    /// <summary>True if such a change of the player's possessions can happen in the workshop.</summary>
    static bool IsPossibleChange(Wealth before, Wealth after, List<MergeTaskPlayerState> tasks)
    {
        var (lost, gained) = (before.GetPiecesMissingIn(after), after.GetPiecesMissingIn(before));
        var (energy, tokens, coins, cash) =
            (after.Energy - before.Energy, after.Tokens - before.Tokens, after.Coins - before.Coins, after.Cash - before.Cash);
        var spendsOnly = tokens <= 0 && coins == 0 && cash <= 0 && after.Experience == before.Experience;
        return (lost.Count, gained.Count) switch
        {
            (0, 0) => spendsOnly && (energy is 0 or 1 || cash < 0 && energy > 0),
            (0, 1) => spendsOnly && (energy is -1 or 0 && cash == 0 || cash < 0),
            (2, 1) when spendsOnly && tokens + cash == 0 => lost[0] == lost[1] && gained[0] == GetMergeResult(lost[0]),
            (1, 0) when tokens + energy > 0 => cash == 0 && coins == 0,
            _ => tasks.Exists(task => task.getRequiredItems().Select(required => $"{required.getId()} {required.getCurrentLevel()}").Order()
                .SequenceEqual(lost.Order())),
        };
    }

    /// <summary>The piece that two of these become.</summary>
    /// <param name="piece">The id and the level, as in "eggs 2". The result is written in the same way.</param>
    static string GetMergeResult(string piece)
    {
        var (id, level) = (piece.Split(' ')[0], int.Parse(piece.Split(' ')[1], CultureInfo.InvariantCulture) + 1);
        return $"{MergeData.getOneOfMergeProducers(id)?.getMergeId() ?? id} {level}";
    }
}
