namespace Client;

/// <summary>A shop from the inside. Below lies what the player can order, on the counter waits what he has ordered, behind it the keeper makes it, and on the shelf it waits for him.</summary>
sealed class ShopScreen : LiveScreen
{
    const int Card = 148, Slot = 92, Good = 108, Places = 6;

    /// <summary>The height of the row of orders, where in it the present one stands, and where the next one waits.</summary>
    const float Row = -118, Middle = -150, First = Middle + 118;

    ShopKind kind = null!;
    Diorama room = null!;
    Skeleton keeper = null!;
    Node shelf = null!, orders = null!, tray = null!;
    Sprite? ring;
    Label left = null!, price = null!;
    GameSound? sound;
    KeeperMoment moment;
    ProductionPlayerState state = null!;
    ShopQueue queue = null!;

    ProductionGameData Plan => (ProductionGameData)AppModel.GameData.getOneOfBuildings(state.getDataId())!;

    public static Template TemplateOf(ShopKind kind) => new(kind.Scene.ToString(), screen =>
    {
        screen.Add<Panel>();
        var shop = screen.Add<ShopScreen>();
        shop.kind = kind;
        shop.room = screen.Interior(kind.View, out shop.keeper);
        screen.Picture(Lights.Corners, 0, 0).Reach(Edge.All);
        screen.Shade(0);
        (shop.shelf, shop.orders) = (new Node("shelf", screen), new Node("orders", screen));
        BarnBar.Show(screen, 528, Row);
        screen.Place($"Buildings/{kind.View}", kind.Dye).Leaves();
        shop.tray = screen.Corner(0.5f, 0);
    });

    protected override void Listen() => Hear<BuildOpenEventMessage>(message => Open(message.id));

    protected override string State =>
        $"{string.Join(',', queue.Finished.Select(job => job.Id))}/{queue.Making?.Id}/{string.Join(',', queue.Waiting.Select(job => job.Id))}/{state.getUpgradedSlots()}/{Own.Barn.getBarnFreeSpace()}";

    protected override void Make()
    {
        ShowShelf();
        ShowOrders();
        ShowTray();
    }

    protected override void OnUpdate()
    {
        var now = AppModel.GetTimestamp();
        queue = ShopQueue.At(state, now);
        Lead(KeeperDay.At(kind, queue, keeper.Data, now));
        base.OnUpdate();
        if (queue.Making is not { } job || !ring.Exists()) return;
        ring!.Amount = 1 - (float)(job.End - now) / job.Length;
        left.Text = TimerViewer.GetTimeString(job.End - now + 1000);
        price.Text = $"{Own.Player.getSpeedupCost(job.End + 1000).getAmount()}";
    }

    protected override void OnDestroyed() => Silence();

    void Open(int building)
    {
        state = (ProductionPlayerState)AppModel.mainPlayerState.getPublicState().getOneOfBuildings(building)!;
        queue = ShopQueue.At(state, AppModel.GetTimestamp());
        Renew();
    }

    /// <summary>The keeper takes up the clip of the moment, where it is by now.</summary>
    void Lead(KeeperMoment now)
    {
        if (queue.Making is { } job && Pictures.ViewOfItem(job.Item) is var good && keeper.Skin != good) keeper.Skin = good;
        if (now.Clip == moment.Clip) return;
        keeper.Set(0, now.Clip, now.Loop).Time = now.Loop ? now.Time % keeper.Data.Length(now.Clip) : now.Time;
        moment = now;
        Silence();
        if (now.Sound != "" && Sounds.Names.Contains(now.Sound)) sound = now.Loop ? SoundsUtils.PlaySoundLoop(now.Sound) : SoundsUtils.PlaySoundForce(now.Sound);
    }

    void Silence()
    {
        if (sound.Exists()) sound!.Node.Destroy();
        sound = null;
    }

    /// <summary>Whatever can be taken has the light edge of icons, so that it stands out from the room.</summary>
    void ShowShelf()
    {
        shelf.DestroyChildren();
        foreach (var (place, job) in Room.Shelf.Zip(queue.Finished))
        {
            var at = room.Find(place);
            shelf.Glow("FFE3A0", at.X, at.Y + 44, 190, 0.6f);
            shelf.Picture(Lights.Shadow, at.X, at.Y + 2, 120, 30);
            var good = shelf.Picture(Pictures.OfItem(job.Item), at.X, at.Y + Good / 2 - 8, Good, Good);
            good.AsButton().Clicks.Add(() => Collect(job, good.Node));
        }
    }

    void ShowOrders()
    {
        orders.DestroyChildren();
        if (queue.Making is { } job)
        {
            var plate = orders.Picture(Skin.RingGround, Middle, Row, 116, 116).Node;
            ring = plate.Picture(Skin.Ring, 0, 0, 116, 116);
            ring.Kind = SpriteKind.FillRadial;
            plate.Picture(Pictures.OfItem(job.Item), 0, 1, 74, 74);
            left = orders.Headline("", Middle - 160, Row + 34, 180, 28, Skin.Rim);
            var finish = orders.PriceButton("0", Items.Picture("Cash"), Middle - 160, Row - 18, Dye.Orange, 176);
            finish.Clicks.Add(SpeedUp);
            price = finish.Node.AllDown<Label>()[^1];
        }
        var slots = Plan.getInitialSlots() + state.getUpgradedSlots();
        var x = First;
        for (var i = 0; i < slots - (queue.Making == null ? 0 : 1); i++, x += Slot + 6)
            if (i < queue.Waiting.Count) orders.Cell(Pictures.OfItem(queue.Waiting[i].Item), x, Row, size: Slot);
            else orders.Picture(Skin.Free, x, Row, Slot, Slot);
        if (state.getUpgradedSlots() >= Plan.getAddSlotsPrice().Count || slots >= Places) return;
        var next = Plan.getAddSlotsPrice()[state.getUpgradedSlots()];
        var more = orders.Picture(Skin.Free, x, Row, Slot, Slot);
        more.Node.Badge(Marks.Plus, Dye.Orange, 0, 14, 48);
        more.Node.Amounts(0, -26, 32, onWood: true, (Pictures.OfCurrency(next.getCurrencyId()), $"{next.getAmount()}"));
        more.AsButton().Clicks.Add(() => BuySlot(next));
    }

    /// <summary>All recipes side by side, those of later levels last. Only the next two of these are shown.</summary>
    void ShowTray()
    {
        tray.DestroyChildren();
        var recipes = Plan.getCraftItems().Select(ShopQueue.GoodOf).OrderBy(good => good.getRequiredLevel()).ToList();
        var known = recipes.Count(good => good.getRequiredLevel() <= AppModel.GetMyLevel());
        recipes = [.. recipes.Take(Math.Max(known + 1, 4))];
        var board = tray.Picture(Woodwork.Tray, 0, 70, recipes.Count * (Card + 8) + 36, 160).Node;
        for (var i = 0; i < recipes.Count; i++) new RecipeCard(recipes[i], Order).Show(board, (i - (recipes.Count - 1) / 2f) * (Card + 8));
    }

    void Order(FinishedGoodGameData good)
    {
        if (Deed.Do(Own.Production, rule => rule.wantProduction(state.getId(), good.getId()), net => net.WantProduction(state.getId(), good.getId()), refusal => Refuse(refusal, good), "item_to_production"))
            EventUtils.SendUpdateView(PlayerValueType.BarnItemAmount);
    }

    void Refuse(SessionHandlerResult refusal, FinishedGoodGameData good)
    {
        if (refusal.getErrorCode() is SessionErrors.NO_ITEM_FROM_RECIPE_FOUND)
            MissingItems.Open(new(BuyItemType.UNTRACKABLE, good.getRequiredItems(), () => Order(good)));
        else if (refusal.getErrorCode() == SessionErrors.NO_SPARE_SLOT)
            Toast.Show(state.getUpgradedSlots() < Plan.getAddSlotsPrice().Count ? "Production/Production full, buy new slot" : "Production/Production full");
        else Refusals.Log(refusal);
    }

    void Collect(Job job, Node good) =>
        Deed.Do(Own.Production, rule => rule.finishProduction(state.getId(), job.Id), net => net.FinishProduction(state.getId(), job.Id),
            refusal => Refusals.Show(refusal), from: good.Position, fly: [ParticlesUtils.CollectItemUI, ParticlesUtils.GainExpUI, ParticlesUtils.CollectCareUI]);

    void SpeedUp()
    {
        if (queue.Making is not { } job) return;
        var cost = Own.Player.getSpeedupCost(job.End).getAmount();
        Deed.SpeedUp(Own.Production, rule => rule.speedUpProduction(state.getId(), cost), net => net.SpeedUpProduction(state.getId(), cost));
    }

    void BuySlot(PriceGameData price) =>
        Deed.Do(Own.Production, rule => rule.buyProductionSlot(state.getId()), net => net.BuyProductionSlot(state.getId()),
            refusal => Refusals.Show(refusal, PlayerValueType.CurrenciesCoin + price.getCurrencyId()), "buy_things", fly: ParticlesUtils.SpentCurrency);
}
