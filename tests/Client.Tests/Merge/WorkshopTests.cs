namespace Client.Tests.Merge;

/// <summary>The parts of the workshop around the merge board: customers, store, storage, and the sale of pieces.</summary>
public class WorkshopTests : GameplayTest
{
    /// <summary>The server's answers that have not arrived yet. Each runs when it arrives.</summary>
    readonly List<Action> answers = [];

    protected override string StartingZoo => "1C";

    static VerOrozoPlayerState MergeSave => AppModel.mainPlayerState.getPrivateState().getZooMerge();
    static List<MergeItemPlayerState?> Board => MergeSave.getMergeItemsBoard();

    [Theory]
    [InlineData("late")]
    [InlineData("twice")]
    [InlineData("never")]
    public void Nothing_stays_blocked_and_nothing_is_paid_twice(string arrival)
    {
        OpenWorkshop();
        AppNetwork.I.DelayAnswer = (answer, _) => answers.AddRange(Enumerable.Repeat(answer, arrival == "twice" ? 2 : 1));
        for (var i = 0; i < 3; i++)
        {
            var task = MergeSave.getCurrentTasks()[0];
            foreach (var required in task.getRequiredItems()) AddPiece(required.getId(), required.getCurrentLevel());
            TapWidget($"task {task.getId()}");
            ReopenWorkshop(arrival == "never");
            // The customer stays if the next one was not known yet. By now it is.
            if (MergeSave.getCurrentTasks().Contains(task)) TapWidget($"task {task.getId()}");
            Assert.DoesNotContain(task, MergeSave.getCurrentTasks());
            Assert.Equal(3, MergeSave.getCurrentTasks().Count);
            Assert.Equal(MergeSave.getNextTasks().Count, MergeSave.getNextTasks().Select(next => next.getId()).Distinct().Count());
        }
        var (cash, price, refreshTime) = (Money(1), AppModel.GameData.getZooMerge().getMergeStore().getRefreshPrice().getAmount(),
            MergeSave.getMergeStore().getRefreshTimestamp());
        TapWidget("workshop store");
        TapWidget("store refresh");
        TapWidget("yes");
        ReopenWorkshop(arrival == "never");
        Assert.Equal(arrival == "never" ? cash : cash - price, Money(1));
        Assert.Equal(arrival == "never", MergeSave.getMergeStore().getRefreshTimestamp() == refreshTime);
    }

    /// <summary>They are chosen at random, and saved so that the player cannot draw again. Saving takes long in a grown zoo.</summary>
    [Fact]
    public void The_next_pieces_of_all_producers_are_saved_together()
    {
        OpenWorkshop();
        Hand.Wait(3); // until all else is saved
        Files.WaitForWrites();
        var disk = new CountingDisk();
        Files.Disk = disk;
        for (var level = 7; level <= 9; level++) AddPiece($"box_{level}", level);
        Wait(1);
        Files.WaitForWrites();
        Files.Disk = new();
        Assert.Equal(1, disk.SaveCount);
    }

    /// <summary>Counts how often the zoo is saved.</summary>
    sealed class CountingDisk : Disk
    {
        public int SaveCount { get; private set; }

        public override void Write(string path, byte[] bytes)
        {
            if (Path.GetFileName(path).StartsWith(LocalDataSaver.PlayerStateFile)) SaveCount++;
            base.Write(path, bytes);
        }
    }

    /// <summary>If there is no room for the reward, the customer stays and the player keeps the pieces.</summary>
    [Theory]
    [InlineData("win_2", 98, true)]
    [InlineData("win_2", 99, false)]
    [InlineData("token", 99, true)]
    public void No_reward_gets_lost(string reward, int waitingPieces, bool served)
    {
        OpenWorkshop();
        var task = MergeSave.getCurrentTasks()[0];
        task.getRewardItem().setId(reward).setAmount(1);
        MergeSave.setMergeItemsStack([.. Enumerable.Range(0, waitingPieces).Select(_ =>
            new MergeItemPlayerState().setId("eggs").setCurrentLevel(1))]);
        foreach (var required in task.getRequiredItems()) AddPiece(required.getId(), required.getCurrentLevel());
        TapWidget($"task {task.getId()}");
        Assert.Equal(served, !MergeSave.getCurrentTasks().Contains(task));
        Assert.Equal(waitingPieces + (served && reward != "token" ? 1 : 0), MergeSave.getMergeItemsStack().Count);
    }

    [Fact]
    public void The_tray_for_new_pieces_reacts_only_while_a_piece_waits_there()
    {
        OpenWorkshop();
        Assert.False(IsTrayEnabled());
        MergeSave.addElementToMergeItemsStack(new MergeItemPlayerState().setId("eggs").setCurrentLevel(1));
        Hand.Wait(0.5f);
        Assert.True(IsTrayEnabled());
        TapWidget("stack");
        Assert.Empty(MergeSave.getMergeItemsStack());
        Assert.False(IsTrayEnabled());

        static bool IsTrayEnabled() => WidgetKey.Find("stack")!.Get<Button>()!.Enabled;
    }

    /// <summary>Each one alone is cheap.</summary>
    [Fact]
    public void The_game_asks_before_the_third_task_in_a_row_is_replaced_for_banknotes()
    {
        OpenWorkshop();
        GameRules.Balance.addAmount(CurrencyType.CASH, 100);
        var tasks = MergeSave.getCurrentTasks().ToList();
        foreach (var task in tasks) task.setTimestamp(0);
        TapWidget("workshop tasks");
        foreach (var task in tasks) TapWidget($"skip {task.getId()}");
        Assert.Same(tasks[2], Assert.Single(MergeSave.getCurrentTasks(), tasks.Contains));
        Hand.Wait(0.5f);
        TapWidget("yes");
        Assert.DoesNotContain(tasks[2], MergeSave.getCurrentTasks());
    }

    [Theory]
    [InlineData("store always 0")]
    [InlineData("store refresh")]
    public void The_store_asks_nothing_if_the_player_cannot_pay(string button)
    {
        OpenWorkshop();
        PrivateSave.getCurrencies()[CurrencyType.CASH].setAmount(0);
        TapWidget("workshop store");
        TapWidget(button);
        Assert.Equal(GameScenes.Not_Enough_Money, FabricUIController.TopScreen!.Scene);
    }

    /// <summary>Tokens come from the workshop, where the player already is.</summary>
    [Fact]
    public void In_the_workshop_no_button_leads_to_the_workshop()
    {
        OpenWorkshop();
        NoMoney.Open(PlayerValueType.CurrenciesToken);
        Hand.Wait(1);
        Assert.False(Hand.Press("UI/Not_Enough_Money/Workshop"));
        Assert.True(Hand.Press("UI/In_App/Ok"));
    }

    [Fact]
    public void A_tap_on_a_customer_serves_him()
    {
        OpenWorkshop();
        var task = MergeSave.getCurrentTasks()[1];
        foreach (var required in task.getRequiredItems()) AddPiece(required.getId(), required.getCurrentLevel());
        Hand.Wait(1, 0.05f);
        Hand.Tap(Finger.Middle(Ui.Root.GetAllInChildren<ModelViewport>().FindAll(viewport =>
            viewport.Node.Parent!.Name == "people")[1].Node));
        Assert.DoesNotContain(task, MergeSave.getCurrentTasks());
    }

    [Fact]
    public void A_customer_who_still_lacks_a_piece_shows_his_wishes_when_he_gets_the_first()
    {
        OpenWorkshop();
        var task = MergeSave.getCurrentTasks()[0];
        task.setRequiredItems([.. Enumerable.Range(1, 2).Select(level => new MergeItemPlayerState().setId("swim").setCurrentLevel(level))]);
        var piece = AddPiece("swim", 1);
        var cell = Board.IndexOf(piece);
        Hand.Wait(1, 0.05f);
        Hand.Drag(Finger.Middle(WidgetKey.Find($"cell {cell % 10 + 1} {cell / 10 + 1}")!),
            Finger.Middle(WidgetKey.Find($"task {task.getId()}")!));
        Assert.NotNull(WidgetKey.Find($"wish {task.getId()} 1"));
        Assert.Equal(cell, Board.IndexOf(piece));
        Assert.Contains(task, MergeSave.getCurrentTasks());
    }

    [Fact]
    public void Customers_fit_behind_the_board_when_all_want_two_pieces()
    {
        OpenWorkshop();
        foreach (var task in MergeSave.getCurrentTasks())
            task.setRequiredItems([.. Enumerable.Range(1, 2)
                .Select(level => new MergeItemPlayerState().setId("eggs").setCurrentLevel(level))]);
        Hand.Wait(1, 0.05f);
        var customers = Ui.Root.GetAllInChildren<ModelViewport>().FindAll(viewport => viewport.Node.Parent!.Name == "people");
        Assert.Equal(3, customers.Count);
        Assert.All(customers, viewport => Assert.InRange(MergeBoard.I!.Node.ToLocal(viewport.Node.Position).X, -390, 390));
    }

    /// <summary>Saves and servers of a newer version may name characters that this version does not know.</summary>
    [Fact]
    public void A_customer_without_a_model_can_be_served()
    {
        var task = MergeSave.getCurrentTasks()[0].setCharacterId("Postman").setTextId("postman_1");
        task.getRewardItem().setId("material_barn_nails");
        OpenWorkshop();
        TapWidget("workshop tasks");
        Assert.DoesNotContain(Ui.Root.GetAllInChildren<Label>(), label => label.Text.Contains("postman"));
        foreach (var required in task.getRequiredItems()) AddPiece(required.getId(), required.getCurrentLevel());
        TapWidget($"finish {task.getId()}");
        Assert.DoesNotContain(task, MergeSave.getCurrentTasks());
    }

    /// <summary>The piece, the pieces on the board and in the storage, and whether the player must keep the piece.</summary>
    public static TheoryData<string, string, string, bool> LastProducers => new()
    {
        { "box_6", "box_6", "", true },
        { "box_6", "box_6 box_7", "", false },
        { "box_6", "box_6 box_1", "", true },
        { "box_6", "box_6 ~box_6", "", true },
        { "box_6", "box_6", "box_1", false },
        { "box_1", "box_1", "", false },
        { "chicken_5", "chicken_5 chicken_7", "", true },
        { "chicken_5", "chicken_5 chicken_5", "", false },
        { "well_2", "well_2", "", false },
    };

    /// <param name="board">The ids of the pieces on the board; ~ marks one in a cobweb.</param>
    [Theory]
    [MemberData(nameof(LastProducers))]
    public void The_last_producer_cannot_be_sold(string piece, string board, string storage, bool isKept)
    {
        OpenWorkshop();
        ClearBoard();
        foreach (var id in board.Split(' ')) AddPiece(id.TrimStart('~'), int.Parse(id.Split('_')[1])).setIsBlocked(id[0] == '~');
        foreach (var id in storage.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            MergeSave.getMergeStorage().getMergeItemsStorage().Add(new MergeItemPlayerState().setId(id).setCurrentLevel(1));
        var chosen = Board.FindIndex(other => other?.getId() == piece);
        TapWidget($"cell {chosen % 10 + 1} {chosen / 10 + 1}");
        Assert.Equal(isKept, WidgetKey.Find("piece sell") == null);
        if (isKept) return;
        TapWidget("piece sell");
        if (AppModel.GameData.getZooMerge().getOneOfMergeProducers(piece)!.getCanProduce() || int.Parse(piece.Split('_')[1]) >= 5)
        {
            Assert.NotNull(Board[chosen]);
            TapWidget("yes");
        }
        Assert.Null(Board[chosen]);
    }

    /// <summary>That a customer wants the piece comes before all other reasons, also for a producer.</summary>
    [Theory]
    [InlineData("well_2", 2, true, "SellWanted")]
    [InlineData("well_2", 2, false, "SellText")]
    [InlineData("eggs", 6, false, "SellPrecious")]
    public void The_game_says_why_a_piece_should_stay(string piece, int level, bool wanted, string reason)
    {
        OpenWorkshop();
        ClearBoard();
        foreach (var task in MergeSave.getCurrentTasks())
            task.setRequiredItems([new MergeItemPlayerState().setId(wanted ? piece : "sweets").setCurrentLevel(wanted ? level : 1)]);
        AddPiece(piece, level);
        TapWidget("cell 1 1");
        TapWidget("piece sell");
        Assert.Contains(Ui.Root.GetAllInChildren<Label>(), label => label.Text == Texts.Get($"UI/Merge_Menu/{reason}"));
    }

    /// <summary>
    /// On the board are an egg, a piece of level 5 that was made of eggs, a good well, and simple wells. Too many simple wells come first,
    /// unless a customer wants one.
    /// </summary>
    [Theory]
    [InlineData(10, "eggs", 3, "eggs 5")]
    [InlineData(10, "eggs", 5, "eggs 1")]
    [InlineData(20, "eggs", 3, "well_2 2")]
    [InlineData(20, "well_2", 2, "eggs 1")]
    public void When_the_board_is_full_the_game_suggests_what_is_least_useful(int wells, string wanted, int wantedLevel, string suggested)
    {
        MergeSave.setMergeItemsBoard([.. new MergeItemPlayerState?[VerOrozo.MAX_BOARD_ITEMS]]).setCurrentTasks(
            [new MergeTaskPlayerState().setRequiredItems([new MergeItemPlayerState().setId(wanted).setCurrentLevel(wantedLevel)])]);
        AddPiece("eggs", 1);
        AddPiece("eggs", 5);
        AddPiece("well_3", 3);
        for (var i = 0; i < wells; i++) AddPiece("well_2", 2);
        var piece = Board[GameRules.Merge.FindLeastUsefulCell()!.Value]!;
        Assert.Equal(suggested, $"{piece.getId()} {piece.getCurrentLevel()}");
    }

    [Theory]
    [InlineData("piece family")]
    [InlineData("piece later")]
    public void A_piece_and_what_it_becomes_lead_to_their_family(string key)
    {
        OpenWorkshop();
        ClearBoard();
        AddPiece("eggs", 1);
        var chosen = Board.FindIndex(piece => piece?.getId() == "eggs");
        TapWidget($"cell {chosen % 10 + 1} {chosen / 10 + 1}");
        TapWidget(key);
        Assert.NotEqual(GameScenes.Merge_Menu, FabricUIController.TopScreen!.Scene);
    }

    [Fact]
    public void Each_stored_piece_comes_back_as_itself()
    {
        OpenWorkshop();
        ClearBoard();
        List<MergeItemPlayerState> stored = [];
        for (var level = 1; level <= 4; level++)
        {
            stored.Add(AddPiece("eggs", level));
            Assert.True(GameRules.Merge.putItemToStorage("eggs", Board.IndexOf(stored[^1])).getState());
        }
        TapWidget("workshop storage");
        foreach (var slot in (int[])[1, 2, 0, 3])
        {
            TapWidget($"stored {slot}");
            Assert.Contains(stored[slot], Board);
            Assert.DoesNotContain(stored[slot], MergeSave.getMergeStorage().getMergeItemsStorage());
        }
    }

    /// <summary>The first tap only describes the piece, as for any other.</summary>
    [Theory]
    [InlineData("energy")]
    [InlineData("token")]
    [InlineData("box_5")]
    public void A_merged_piece_is_used_by_the_second_tap(string id)
    {
        OpenWorkshop();
        ClearBoard();
        for (var i = 0; i < 2; i++) AddPiece(id, id == "box_5" ? 5 : 1);
        Hand.Drag(Finger.Middle(WidgetKey.Find("cell 1 1")!), Finger.Middle(WidgetKey.Find("cell 2 1")!));
        var merged = Assert.Single(Board, piece => piece != null);
        Assert.Null(MergeBoard.I!.SelectedCell);
        TapWidget("cell 2 1");
        Assert.Same(merged, Assert.Single(Board, piece => piece != null));
        Assert.Equal(1, MergeBoard.I.SelectedCell);
        TapWidget("cell 2 1");
        Assert.Equal(id == "box_5" ? 2 : 0, Board.Count(piece => piece != null));
    }

    /// <summary>A quick finger moves far between two frames.</summary>
    /// <param name="path">The names of the widgets that the finger passes, one in each frame. It lets go at the last one.</param>
    [Theory]
    [InlineData("workshop storage", "stored")]
    [InlineData("till", "sold")]
    [InlineData("till,till,cell 3 1", "in cell 2")]
    [InlineData("workshop storage,cell 3 1", "in cell 2")]
    public void A_piece_goes_where_a_quick_finger_lets_go(string path, string expected)
    {
        OpenWorkshop();
        ClearBoard();
        var piece = AddPiece("eggs", 1);
        Hand.Wait(0.5f);
        Player.Touch(0, Finger.Middle(WidgetKey.Find("cell 1 1")!), TouchPhase.Began);
        Host.Step(0.1f);
        var widgets = path.Split(',');
        foreach (var (i, name) in widgets.Index())
        {
            var widget = name == "till" ? Ui.Root.GetInChildren<PieceInfoBar>()!.Node.FindChild(name)! : WidgetKey.Find(name)!;
            Player.Touch(0, Finger.Middle(widget), i == widgets.Length - 1 ? TouchPhase.Ended : TouchPhase.Moved);
            Host.Step(0.1f);
        }
        Assert.Equal(expected, MergeSave.getMergeStorage().getMergeItemsStorage().Contains(piece) ? "stored"
            : Board.Contains(piece) ? $"in cell {Board.IndexOf(piece)}" : "sold");
    }

    [Theory]
    [InlineData("cell 2 1")]
    [InlineData("cell 5 5")]
    [InlineData("piece sell")]
    [InlineData("workshop storage")]
    public void A_dragged_piece_returns_to_its_cell_when_the_window_loses_the_focus(string target)
    {
        OpenWorkshop();
        ClearBoard();
        for (var i = 0; i < 2; i++) AddPiece("eggs", 1);
        TapWidget("cell 1 1");
        var pieces = Board.ToList();
        foreach (var (key, phase) in new[] { ("cell 1 1", TouchPhase.Began), (target, TouchPhase.Moved), (target, TouchPhase.Stationary) })
        {
            Player.Touch(0, Finger.Middle(WidgetKey.Find(key)!), phase);
            Host.Step();
        }
        Player.SetWindowFocused(false);
        Hand.Wait(1);
        Assert.Equal(pieces, Board);
    }

    [Fact]
    public void The_sign_on_the_wall_leads_to_a_new_name()
    {
        OpenWorkshop();
        var sign = WidgetKey.Find("workshop name")!;
        Assert.Equal("Happy Acres", sign.GetInChildren<Label>()!.Text);
        TapWidget("workshop name");
        Ui.Root.GetInChildren<TextField>()!.Value = "Maple Paws";
        TapWidget("way on");
        Assert.Equal(GameScenes.Merge_Menu, FabricUIController.TopScreen!.Scene);
        Assert.Equal("Maple Paws", sign.GetInChildren<Label>()!.Text);
    }

    /// <summary>The second purchase in a row is the first one that the game asks about.</summary>
    [Fact]
    public void The_game_asks_about_as_many_places_as_the_player_buys()
    {
        OpenWorkshop();
        GameRules.Balance.addAmount(CurrencyType.CASH, 100);
        TapWidget("workshop storage");
        for (var i = 0; i < 2; i++) TapWidget("storage two more");
        Assert.Contains(Ui.Root.GetAllInChildren<Label>(), label => label.Text == Texts.Get("UI/Trade/TwoNewPlaces"));
    }

    static void ClearBoard()
    {
        for (var cell = 0; cell < Board.Count; cell++) Board[cell] = null;
        AppModel.ChangeCount++;
    }

    static MergeItemPlayerState AddPiece(string id, int level)
    {
        var producer = AppModel.GameData.getZooMerge().getOneOfMergeProducers(id);
        var piece = producer == null ? new MergeItemPlayerState() : new MergeProducerPlayerState().setCurrentTap(producer.getTapAmount());
        Board[Board.IndexOf(null)] = piece.setId(id).setCurrentLevel(level);
        AppModel.ChangeCount++;
        return piece;
    }

    void OpenWorkshop()
    {
        CollectPendingRewards();
        Assert.True(Hand.Press("UI/Main_Menu/Workshop"));
        Hand.Wait(2);
    }

    void TapWidget(string key)
    {
        Hand.Wait(0.5f);
        Hand.Tap(Finger.Middle(WidgetKey.Find(key) ?? throw new InvalidOperationException($"Nothing is called \"{key}\".")));
    }

    /// <summary>Leaves the workshop and opens it again. Then the answers arrive that were on their way, unless they are lost.</summary>
    void ReopenWorkshop(bool answersAreLost)
    {
        while (FabricUIController.IsSceneLoaded(GameScenes.Merge_Menu))
        {
            FabricUIController.TopScreen!.Close();
            Hand.Wait(1);
        }
        if (answersAreLost) answers.Clear();
        OpenWorkshop();
        while (answers.Count > 0)
        {
            var arrived = answers.ToList();
            answers.Clear();
            foreach (var answer in arrived) answer();
            Hand.Wait(1);
        }
    }
}
