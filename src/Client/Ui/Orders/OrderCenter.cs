using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>We stand behind the counter of a stall, the customer before it. What is ordered lies between us.</summary>
sealed class OrderCenter : LiveScreen
{
    const int Photos = 6;

    static readonly Picture awning = Woodwork.Awning(Palette.Blue), front = Woodwork.Planks("C98C55");

    Node people = null!, goods = null!;
    Node[] boards = null!;
    readonly List<(Label Left, FarmOrderPlayerState Order)> coming = [];
    int chosen, met = -1;
    Slider? way;
    Label? left, price;
    Node? car;

    static List<FarmOrderPlayerState?> All => AppModel.mainPlayerState.getPublicState().getFarmOrders();

    FarmOrderPlayerState? Order => All.ElementAtOrDefault(chosen);

    public static readonly Template Template = new("Order_Center", screen =>
    {
        screen.Add<Panel>();
        Street(screen);
        var center = screen.Add<OrderCenter>();
        center.people = new Node("customer", screen);
        screen.Picture(front, 0, -245, 1280, 230).Reach(Edge.Sides | Edge.Bottom, tiled: true);
        screen.Picture(Woodwork.Table, 0, -126, 1280).Reach(Edge.Sides);
        center.goods = new Node("goods", screen);
        center.boards = [.. ((int[])[-1, 1]).Select(side => screen.Picture(Woodwork.Board, side * 519, -36, 194, 580).Node)];
        screen.Corner(0.5f, 1).Picture(awning, 0, -14, 1280).Reach(Edge.Sides, tiled: true);
        BarnBar.Show(screen, 294, -276, 200);
        screen.Place("UI/Order_Center/Title", Dye.Blue).Leaves();
        Ask();
        center.chosen = Nearest;
    });

    /// <summary>Whose goods are all in the barn.</summary>
    public static IEnumerable<string> Ready => All.Where(IsReady).Select(order => order!.getCharacter());

    public static bool IsReady(FarmOrderPlayerState? order) => IsHere(order) && Missing(order).Missing.Count == 0;

    /// <summary>A customer is there, and not only on his way.</summary>
    static bool IsHere([NotNullWhen(true)] FarmOrderPlayerState? order) => order != null && !Waits(order) && IsKnown(order);

    /// <summary>Where somebody was sent away, it takes a moment until one knows who comes next.</summary>
    static bool IsKnown(FarmOrderPlayerState order) => order.getCharacter() != "";

    /// <summary>Whose wishes are fulfilled best; of equals, who wants the most. Who is only on his way comes last.</summary>
    static int Nearest => All.Count == 0 ? 0 : Enumerable.Range(0, All.Count).MaxBy(place => All[place] switch
    {
        null => (-2, 0),
        var order when !IsHere(order) => (-1, 0),
        var order => (order.getRequiredItems().Average(wish => Own.Barn.amountOf(wish.getId()) < wish.getAmount() ? 0.0 : 1), order.getRequiredItems().Count),
    });

    static bool Waits(FarmOrderPlayerState order) => AppModel.GetTimestamp() < ArrivalOf(order);
    static long ArrivalOf(FarmOrderPlayerState order) => order.getStartTimestamp() + order.getWorkTime();

    static Lack Missing(FarmOrderPlayerState order, Action? again = null) =>
        new(BuyItemType.SEND_ORDER, [.. order.getRequiredItems().Select(item => new RequiredItemGameData().setItemId(item.getId()).setAmount(item.getAmount()))], again ?? (() => { }));

    /// <summary>What one sees of the zoo over the counter.</summary>
    static void Street(Node screen)
    {
        screen.Picture(Outdoors.Sky, 0, 0).Reach(Edge.All);
        screen.Shade(0);
        screen.Picture(Outdoors.Cloud, 20, 200, 180, 82);
        screen.Picture(Outdoors.Cloud, 360, 220, 160, 73);
        screen.Picture(Outdoors.Hills, 0, -20, 960, 260).Reach(Edge.Sides, tiled: true);
        screen.Picture(Studio.Prop("Decorations_env_tree1", 150, 195, new(0.3f, 0.1f, -1)), 395, 30);
        screen.Picture(Studio.Prop("Decorations_env_tree2", 100, 146, new(0.3f, 0.1f, -1)), 310, 10);
        screen.Figure("Giraffe_Big", -385, 44, 230, 280, turn: -42);
    }

    protected override string State => $"{chosen}/{string.Join(',', All.Select(order => order == null ? "-" : $"{order.getUniqueId()}{Waits(order)}{IsReady(order)}"))}/{Own.Barn.getBarnFreeSpace()}";

    protected override void Listen() { }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var now = AppModel.GetTimestamp();
        foreach (var (text, next) in coming) text.Text = TimerViewer.GetTimeString(ArrivalOf(next) - now + 1000);
        if (Order is not { } order || way == null) return;
        var end = ArrivalOf(order);
        way.SetSilent(1 - (float)(end - now) / Math.Max(1, order.getWorkTime()));
        left!.Text = TimerViewer.GetTimeString(end - now + 1000);
        price?.Text = $"{Own.Player.getSpeedupCost(end).getAmount()}";
        car!.LocalPosition = way.Thumb!.LocalPosition + way.Node.LocalPosition + new Vector3(0, 84, 0);
    }

    /// <summary>Empty places are filled, also those that stayed empty when the game was left too early.</summary>
    static void Ask()
    {
        AppNetwork.Session().OrderCenterSendOrder(0, orders => Own.Orders.setupNewOrders(orders));
        for (var place = 0; place < All.Count; place++)
            if (All[place] is { } order && !IsKnown(order)) Follow(AppNetwork.Session(), place);
    }

    /// <summary>Asks who comes after somebody who was sent away. Who has waited for him does not wait again.</summary>
    static void Follow(AppNetwork net, int place) => net.OrderCenterRemoveOrder(place, next =>
    {
        if (All[place] is { } order && !IsKnown(order)) Own.Orders.setupOrder(place, next, Waits(order));
    });

    protected override void Make()
    {
        people.DestroyChildren();
        goods.DestroyChildren();
        (way, left, price, car) = (null, null, null, null);
        coming.Clear();
        for (var side = 0; side < 2; side++)
        {
            boards[side].DestroyChildren();
            boards[side].Active = All.Count > side * Photos / 2;
            for (var i = 0; i < Photos / 2 && side * Photos / 2 + i < All.Count; i++) Photo(boards[side], side * Photos / 2 + i, 180 - 180 * i);
        }
        if (IsHere(Order)) Talk(Order);
        else Wait();
    }

    /// <summary>What the customer says, wants and gives.</summary>
    void Talk(FarmOrderPlayerState order)
    {
        var customer = people.Figure(Customers.ModelOf(order), -205, 40, 430, 460, turn: -14);
        customer.SetFloat(AnimPlayer.Id("ActionSpeed"), 0.5f);
        customer.Play(AnimPlayer.Id("Wave"));
        StepForward(order.getUniqueId());
        goods.BubbleBeside(right: true, -68, 140, 450, 104).Text(Customers.PhraseOf(order), 0, 2, 400, 84, 25);
        var wishes = order.getRequiredItems();
        var place = Math.Min(162, 490 / wishes.Count);
        for (var i = 0; i < wishes.Count; i++)
        {
            var (have, x) = (Own.Barn.amountOf(wishes[i].getId()), 178 + place * (i - (wishes.Count - 1) / 2f));
            goods.Picture(Lights.Shadow, x, -98, place + 14, 40);
            if (have < wishes[i].getAmount()) goods.Picture(Studio.Silhouette(Pictures.ViewOfItem(wishes[i].getId())), x, place / 2 - 103, place, place);
            goods.Picture(Pictures.OfItem(wishes[i].getId()), x, place / 2 - 103, place, place).Tells(wishes[i].getId()).Alpha = have < wishes[i].getAmount() ? 0.35f : 1;
            goods.Stock(have, wishes[i].getAmount(), x, -142, Math.Min(104, place - 6));
        }
        if (order.getSpecialItemsReward().Count > 0)
        {
            goods.Picture(Lights.Shadow, -350, -128, 150, 40);
            goods.Picture(Items.Picture("Present_Order"), -350, -78, 124, 124);
        }
        goods.Picture(Skin.Counter, -294, -276, 252, 72).Node.Amounts(0, 2, 46, onWood: true, (Items.Picture("Coin"), $"{order.getCurrencyReward().getAmount()}"), (Items.Picture("Experience"), $"{order.getExpReward()}"));
        var send = IsReady(order) ? goods.Button("UI/Order_Center/Send", 0, -276, Dye.Green, 312)
            : goods.PriceButton($"{Missing(order).Price.getAmount()}", Pictures.OfCurrency(Missing(order).Price.getCurrencyId()), 0, -276, Dye.Orange, 312, "UI/Order_Center/Send");
        send.Clicks.Add(() => Send(order));
    }

    /// <summary>Who has not stood here yet comes along the counter.</summary>
    void StepForward(int order)
    {
        if (order == met) return;
        met = order;
        var body = people.GetDown<Diorama>()!;
        var place = body.Node.LocalPosition;
        Tweens.To(() => 0f, way => body.Node.LocalPosition = place + new Vector3(320 * (way - 1), 16 * MathF.Abs(MathF.Sin(way * 3 * MathF.PI)), 0), 1, 0.7f, body);
    }

    /// <summary>The next customer drives along the counter. A taxi would be here at once; for who is nearly here it is not worth while.</summary>
    void Wait()
    {
        const int Way = 620;
        goods.Headline("UI/Order_Center/Waiting", 0, 150, 640, 44, Dye.Blue.Rim);
        var drive = people.Picture(Studio.Prop("Car_Jeep", 230, 160, new(0.35f, 0.2f, 1)), 0, -30);
        drive.Flip = Flip.Horizontal;
        if (Order is not { } order || !Waits(order)) return;
        car = drive.Node;
        way = goods.Bar(Dye.Orange, 0, -114, Way, 0, height: 52);
        left = goods.Headline("", 0, -111, 200, 36, Skin.Rim);
        if (!IsKnown(order)) return;
        var taxi = goods.PriceButton("0", Items.Picture("Cash"), 0, -276, Dye.Orange, 324, "UI/Order_Center/SpeedUp");
        price = taxi.Node.AllDown<Label>()[^1];
        taxi.Clicks.Add(() => Deed.SpeedUp(Own.Orders, rule => rule.speedUpSearchOrder(chosen), net => net.OrderCenterSpeedUpOrder(chosen)));
    }

    void Photo(Node board, int number, float y)
    {
        var order = All[number];
        var ready = IsReady(order);
        var photo = board.Picture(ready ? Papers.CardReady : Papers.Card, 0, y, 150, 172).Askew(number == chosen ? 0 : number % 2 == 0 ? 2 : -2.5f);
        photo.AsButton().Clicks.Add(() => chosen = number);
        var paper = photo.Node;
        if (!IsHere(order))
        {
            paper.Picture(Backdrop.Locked.Picture(128, 106), 0, 20);
            paper.Picture(Items.Picture("Clock"), 0, 24, 76, 76);
            if (order != null && Waits(order)) coming.Add((paper.Text("", 0, -56, 132, 30, 20), order));
        }
        else
        {
            paper.Picture(Customers.LandOf(order).Picture(128, 106), 0, 20);
            paper.Picture(Customers.FaceOf(order.getCharacter()), 0, 28, 112, 112);
            var wishes = order.getRequiredItems();
            var step = Math.Min(38, 128 / wishes.Count);
            for (var i = 0; i < wishes.Count; i++) paper.Picture(Pictures.OfItem(wishes[i].getId()), step * (i - (wishes.Count - 1) / 2f), -54, step, step);
        }
        paper.Picture(Papers.Pin, 0, 80);
        if (number == chosen) paper.Picture(Skin.Chosen, 0, 0, 156, 178);
        if (number == chosen && IsHere(order)) paper.RoundButton(Marks.Cross, 62, 72, Dye.Red, 50).Clicks.Add(() => FabricUIController.Show(Refusal()));
        else if (ready) paper.Badge(Marks.Check, Dye.Green, 60, 70, 46);
    }

    void Send(FarmOrderPlayerState order)
    {
        var (number, from) = (chosen, Node.Position);
        if (!IsReady(order))
        {
            MissingItems.Open(Missing(order, () => Send(order)));
            return;
        }
        if (order.getSpecialItemsReward().Count == 0) Pay(from);
        else RewardBox.Show(new("Present_Order_Open", "order_box_open", [.. order.getSpecialItemsReward().Select(item => (item.getId(), item.getAmount()))], order.getCurrencyReward().getAmount(), order.getExpReward(), Pay));

        void Pay(Vector3 place)
        {
            if (!Deed.Do(Own.Orders, rule => rule.sendOrder(number), net => net.OrderCenterSendOrder(number, orders => Own.Orders.setupNewOrders(orders)),
                sound: "order_jingle", from: place, fly: [ParticlesUtils.GainExpUI, ParticlesUtils.CollectCoinsUI])) return;
            for (var i = 0; i < order.getSpecialItemsReward().Count; i++)
                ParticlesUtils.FlyItem(place, order.getSpecialItemsReward()[i].getId(), order.getSpecialItemsReward()[i].getAmount(), ParticlesUtils.DELAYS[Math.Min(i, 3)], isWorld: false);
            EventUtils.SendUpdateView(PlayerValueType.BarnItemAmount);
            chosen = Nearest;
        }
    }

    /// <summary>The customer would go. The next one takes his time.</summary>
    Template Refusal() => new("refusal", screen =>
    {
        var popup = screen.Popup("UI/Order_Center/DeleteTitle", 640, 380, Dye.Red);
        popup.Node.Figure(Customers.ModelOf(Order!), -180, 0, 260, 300, turn: 20);
        popup.Node.Text("UI/Order_Center/DeleteText", 110, 30, 340, 120, 28);
        popup.MainButton("UI/Order_Center/Delete", Dye.Red).Clicks.Add(() => screen.CloseMenu(Decline));
        popup.CloseButton();
    });

    void Decline()
    {
        var number = chosen;
        Deed.Do(Own.Orders, rule => rule.removeOrder(number), net => Follow(net, number));
    }
}
