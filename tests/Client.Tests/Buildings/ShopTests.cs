namespace Client.Tests.Buildings;

public class ShopTests
{
    [Theory, MemberData(nameof(QueueTests.Shops), MemberType = typeof(QueueTests))]
    public void Every_shopkeeper_has_all_animations_that_the_shop_uses(string view)
    {
        var shop = ShopKind.All.First(kind => kind.ViewId == view);
        var screen = new Node("screen");
        screen.Interior(view, out var shopkeeper);
        string[] clips = [.. shop.IdleAnimations, shop.BarnFullAnimation,
            .. shop.Crafts.SelectMany(craft => new[] { craft.Start, craft.Work, craft.Finish }),
            .. shop.HideBagAnimation == null ? Array.Empty<string>() : [shop.HideBagAnimation]];
        Assert.All(clips, clip => Assert.True(shopkeeper.Data.GetLength(clip) > 0));
    }

    [Fact]
    public void The_juice_maker_dances_after_every_fifth_idle_loop()
    {
        var shop = ShopKind.All.First(kind => kind.ViewId == "Shop_Beverage");
        new Node("screen").Interior(shop.ViewId, out var shopkeeper);
        var (idleMilliseconds, danceMilliseconds) = (GetMilliseconds("idle"), GetMilliseconds("idle-dance"));
        var danceStart = 5 * idleMilliseconds;
        foreach (var (time, clip) in ((long, string)[])[(0, "idle"), (danceStart - 10, "idle"), (danceStart + 10, "idle-dance"),
            (danceStart + danceMilliseconds + 10, "idle"), (2 * danceStart + danceMilliseconds + 10, "idle-dance")])
            Assert.Equal(clip, ShopkeeperSchedule.GetActivity(shop, new([], null, []), shopkeeper.Data, 77_777 + time, 77_777).Clip);

        long GetMilliseconds(string clip) => (long)(shopkeeper.Data.GetLength(clip) * 1000);
    }
}

/// <summary>Plays in shops whose orders the test has set.</summary>
public class OpenShopTests : GameplayTest
{
    protected override string StartingZoo => "level22";

    static Node? SpeedUpButton => WidgetKey.Find("hurry");

    [Fact]
    public void Waiting_orders_never_move_away_from_the_shopkeeper()
    {
        Open("bakery", [.. FullShelf, CreateOrder(6, "cookie", 0).setBusy(true), CreateOrder(7, "pizza", 0).setBusy(true)]);
        var (cookieX, pizzaX) = (FindOrderX("cookie"), FindOrderX("pizza"));
        Hand.Press(WidgetKey.Find("shelf bread")!.Get<Button>()!);
        for (var i = 0; i < 30; i++)
        {
            Host.Step(0.05f);
            Assert.Equal(cookieX, FindOrderX("cookie"), 0.5f);
            // The slot of the order that is being made is a little larger.
            Assert.InRange(FindOrderX("pizza"), pizzaX - 0.5f, pizzaX + 20.5f);
        }
    }

    /// <summary>To colour-blind players, the red number alone says nothing.</summary>
    [Theory, InlineData(0, true), InlineData(9, false)]
    public void Pictures_of_missing_items_are_pale_on_a_recipe(int wheat, bool isPale)
    {
        GameRules.Barn.use("wheat", GameRules.GetItemCount("wheat"));
        GameRules.Barn.skipSpacePut("wheat", wheat);
        Open("bakery", []);
        var pictures = WidgetKey.Find("recipe bread")!.GetAllInChildren<Sprite>();
        Assert.Equal(isPale, pictures.Find(sprite => sprite.Picture == Pictures.OfItem("wheat"))!.Alpha < 1);
    }

    /// <summary>The milk that is left is soon too little for cheese, whose recipe changes under the quick finger.</summary>
    [Fact]
    public void Quick_taps_on_a_recipe_count_while_another_one_runs_short()
    {
        GameRules.Barn.use("milk", GameRules.GetItemCount("milk"));
        GameRules.Barn.skipSpacePut("milk", 3);
        var dairy = Open("dairy", []);
        var position = Finger.Middle(WidgetKey.Find("recipe cream")!);
        Assert.False(IsMilkPale("cheese"));
        for (var i = 0; i < 3; i++) Hand.TapQuickly(position, heldSeconds: 0.1f, pauseSeconds: 0.2f);
        Assert.Equal(["cream", "cream", "cream"], dairy.getProductionItems().Select(order => order.getItemDataId()));
        Assert.True(IsMilkPale("cheese") && IsMilkPale("cream"));

        static bool IsMilkPale(string good) => WidgetKey.Find($"recipe {good}")!.GetAllInChildren<Sprite>()
            .Find(sprite => sprite.Picture == Pictures.OfItem("milk"))!.Alpha < 1;
    }

    /// <summary>One recipe is unlocked, and the next one appears behind it.</summary>
    [Fact]
    public void A_loaf_that_brings_a_new_level_adds_a_recipe_to_the_open_shop()
    {
        var progress = PublicSave.getPlayerLevelExp();
        var goods = ((ProductionGameData)AppModel.GameData.getOneOfBuildings("bakery")!).getCraftItems();
        var newLevel = goods.Select(good => ShopQueue.GetGood(good).getRequiredLevel()).Order().ElementAt(3);
        progress.setCurrentLevel(newLevel - 1).setCurrentExp(AppModel.GameData.getPlayerLevelExp().getRequiredExpLevel()[newLevel] - 1);
        Open("bakery", FullShelf.Take(1));
        var recipeCount = CountRecipes();
        Hand.Press(WidgetKey.Find("shelf bread")!.Get<Button>()!);
        Assert.Equal((newLevel, recipeCount + 1), (progress.getCurrentLevel(), CountRecipes()));

        int CountRecipes() => goods.Count(good => WidgetKey.Find($"recipe {good}") != null);
    }

    /// <summary>The first order of an idle shopkeeper comes out of the row. If the shelf is full, it waits beside him.</summary>
    [Theory, InlineData(6), InlineData(5), InlineData(0)]
    public void A_dragged_recipe_is_shown_where_the_order_will_land(int finishedCount)
    {
        var bakery = Open("bakery", FullShelf.Take(finishedCount));
        Player.Touch(0, Finger.Middle(WidgetKey.Find("recipe bread")!), TouchPhase.Began);
        Host.Step(0.05f);
        foreach (var _ in (int[])[1, 2])
        {
            Player.Touch(0, Finger.Middle(WidgetKey.Find("keeper")!), TouchPhase.Moved);
            Host.Step(0.05f);
        }
        var previewX = FindOrderX("bread");
        Player.Touch(0, Finger.Middle(WidgetKey.Find("keeper")!), TouchPhase.Ended);
        Host.Step(0.001f);
        Host.Step(0.001f);
        Assert.Equal(finishedCount + 1, bakery.getProductionItems().Count);
        // The slot of the order that is being made is a little larger, so the others make room.
        Assert.InRange(FindOrderX("bread"), previewX - 0.5f, previewX + 20.5f);
    }

    [Fact]
    public void A_dragged_recipe_leaves_finished_goods_on_the_shelf()
    {
        var bakery = Open("bakery", FullShelf);
        Hand.Drag([Finger.Middle(WidgetKey.Find("recipe bread")!), .. Ui.Root.GetInChildren<ShopScreen>()!.Node.FindChild("shelf")!
            .GetAllInChildren<Button>().Select(loaf => Finger.Middle(loaf.Node))]);
        Assert.Equal(7, bakery.getProductionItems().Count);
    }

    [Fact]
    public void The_speed_up_button_comes_with_the_bag_and_leaves_with_the_order()
    {
        Open("bakery", []).addElementToProductionItems(CreateOrder(0, "bread", AppModel.GetTimestamp()));
        Wait(0.95);
        Assert.Null(SpeedUpButton);
        Wait(0.3);
        Assert.NotNull(SpeedUpButton);
        Wait(57, 0.25f);
        for (var i = 0; i < 125; i++)
        {
            Host.Step(0.02f);
            Assert.NotEqual("0", SpeedUpButton?.GetAllInChildren<Label>()[^1].Text);
        }
        Assert.Null(SpeedUpButton);
    }

    [Fact]
    public void A_second_tap_does_not_pay_for_the_next_order()
    {
        var start = AppModel.GetTimestamp() - 10_000;
        var clothes = Open("clothes", CreateOrder(0, "scarf", start), CreateOrder(1, "scarf", start + ScarfMilliseconds));
        var (cash, price) = (Money(1), GameRules.Player.getSpeedupCost(start + ScarfMilliseconds).getAmount());
        var position = Finger.Middle(SpeedUpButton!);
        for (var i = 0; i < 3; i++) Hand.TapQuickly(position);
        Assert.Equal(cash - price, Money(1));
        // The player sees the next order begin when the good lies on the shelf. A shop that opens again shows what the clock says.
        Assert.Null(WidgetKey.Find("shelf scarf"));
        Open("clothes", [.. clothes.getProductionItems()]);
        Assert.NotNull(WidgetKey.Find("shelf scarf"));
        Assert.NotNull(SpeedUpButton);
    }

    [Fact]
    public void Finished_clothes_drop_into_a_basket_and_lie_still_there()
    {
        Open("clothes", CreateOrder(0, "scarf", AppModel.GetTimestamp() - ScarfMilliseconds + 3_000));
        var basket = Ui.Root.GetInChildren<ModelViewport>()!.Content.FindChild("basket")!;
        Assert.Equal(("", false), GetContent());
        Wait(1.3);
        Assert.Equal(("Scarf", true), GetContent());
        Wait(1);
        Assert.Equal(("Scarf", false), GetContent());
        var scarves = GameRules.GetItemCount("scarf");
        Hand.Press(WidgetKey.Find("shelf scarf")!.Get<Button>()!);
        Assert.Equal((scarves + 1, ("", false)), (GameRules.GetItemCount("scarf"), GetContent()));

        // Only what moves has a pose, and is drawn again in each frame.
        (string Good, bool Moves) GetContent() => (basket.Get<TrackPlayer>()!.Skin, basket.Get<MeshView>()!.Pose != null);
    }

    [Fact]
    public void A_full_barn_is_explained_when_the_same_good_is_tried_again()
    {
        GameRules.Barn.skipSpacePut("wheat", GameRules.Barn.getBarnFreeSpace());
        Open("bakery", FullShelf);
        var screen = FabricUIController.TopScreen!.Scene;
        var loaves = Ui.Root.GetInChildren<ShopScreen>()!.Node.FindChild("shelf")!.GetAllInChildren<Button>();
        Hand.Drag(loaves.Select(loaf => Finger.Middle(loaf.Node)));
        Assert.Equal((6, screen), (loaves.Count(loaf => loaf.Exists()), FabricUIController.TopScreen!.Scene));
        Hand.Press(loaves[0]);
        Assert.Equal(GameScenes.Barn_Full, FabricUIController.TopScreen!.Scene);
    }

    static long ScarfMilliseconds => ShopQueue.GetGood("scarf").getCraftingTime();

    /// <summary>Six loaves, finished long ago.</summary>
    static IEnumerable<ProductionItemPlayerState> FullShelf => Enumerable.Range(0, 6).Select(id => CreateOrder(id, "bread", 1 + id));

    static ProductionItemPlayerState CreateOrder(int id, string good, long start) =>
        new ProductionItemPlayerState().setId(id).setItemDataId(good).setTimer(start);

    /// <summary>Opens the shop of this type with these orders, and returns it. That takes two seconds.</summary>
    ProductionPlayerState Open(string type, params IEnumerable<ProductionItemPlayerState> orders)
    {
        var shop = BuildingsController.I.GetBuildings<ProductionGridElement>().First(shop => shop.type == type);
        shop.Shop.setProductionItems([.. orders]);
        Gallery.Scene.Reset();
        StatesController.I.state!.Activate(shop);
        Wait(2, 0.1f);
        return shop.Shop;
    }

    /// <summary>The x of the picture of a good among the orders.</summary>
    static float FindOrderX(string good) => Ui.Root.ToLocal(Ui.Root.GetInChildren<ShopScreen>()!.Node.FindChild("orders")!
        .GetAllInChildren<Sprite>().Find(sprite => sprite.Picture == Pictures.OfItem(good))!.Node.Position).X;
}
