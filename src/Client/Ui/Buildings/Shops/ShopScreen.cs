namespace Client;

/// <summary>A shop from the inside. Below lies what the player can order, on the counter waits what he has ordered, behind it the keeper makes it, and on the shelf it waits for him.</summary>
sealed class ShopScreen : LiveScreen
{
    const int Card = 148, Room = 1196, Slot = 92;

    /// <summary>Where the row of orders begins. The first place belongs to what is being made.</summary>
    const float Row = -118, Middle = -150;

    ShopKind kind = null!;
    Diorama room = null!;
    Skeleton keeper = null!;
    Node shelf = null!, orders = null!, tray = null!;
    Sprite? ring;
    Label? left, price;
    Node? wanted;
    GameSound? sound;
    KeeperMoment moment;
    ProductionPlayerState state = null!;
    ShopQueue queue = null!;
    ShelfWork work = null!;
    List<HandTool> recipes = [];

    /// <summary>What was hurried, and until when the keeper still holds it out.</summary>
    (Job Job, double End)? hurried;

    /// <summary>Until then the keeper answers a tap.</summary>
    double greets;

    /// <summary>The barn was full a moment ago.</summary>
    bool warned;

    ProductionGameData Plan => (ProductionGameData)AppModel.GameData.getOneOfBuildings(state.getDataId())!;
    int Places => Plan.getInitialSlots() + state.getUpgradedSlots();

    public static Template TemplateOf(ShopKind kind) => new(kind.Scene.ToString(), screen =>
    {
        screen.Add<Panel>();
        var shop = screen.Add<ShopScreen>();
        shop.kind = kind;
        shop.room = screen.Interior(kind.View, out shop.keeper);
        screen.Picture(Lights.Corners, 0, 0).Reach(Edge.All);
        screen.Shade(0);
        var person = new Node("keeper", screen) { LocalPosition = new(-130, 90, 0) };
        person.Add<HitBox>().Size = new(250, 270);
        person.Add<Button>().Clicks.Add(shop.Greet);
        (shop.shelf, shop.orders) = (new Node("shelf", screen), new Node("orders", screen));
        BarnBar.Show(screen, 528, Row);
        screen.Place($"Buildings/{kind.View}", kind.Dye).Leaves();
        shop.tray = screen.Corner(0.5f, 0);
        shop.work = new(shop.shelf, shop.room, shop.Collect);
    });

    protected override void Listen() => Hear<BuildOpenEventMessage>(message => Open(message.id));

    protected override string State =>
        $"{string.Join(',', queue.Finished.Select(job => job.Id))}/{queue.Making?.Id}/{string.Join(',', queue.Waiting.Select(job => job.Id))}/{state.getUpgradedSlots()}/{Own.Barn.getBarnFreeSpace()}/{hurried?.Job.Id}";

    protected override bool CanChange => !recipes.Exists(recipe => recipe.IsOut);

    protected override void Make()
    {
        work.Show(queue.Finished.Where(job => job != hurried?.Job));
        ShowOrders();
        ShowTray();
    }

    protected override void OnUpdate()
    {
        var now = AppModel.GetTimestamp();
        queue = ShopQueue.At(state, now);
        if (Clock.Time >= hurried?.End) hurried = null;
        if (hurried == null && (Clock.Time >= greets || queue.Making != null)) Lead(KeeperDay.At(kind, queue, keeper.Data, now));
        base.OnUpdate();
        HandOver(now);
        if (CanChange) work.Wipe();
        if (queue.Making is not { } job || !ring.Exists()) return;
        ring!.Amount = 1 - (float)(job.End - now) / job.Length;
        left!.Text = TimerViewer.GetTimeString(job.End - now + 1000);
        price!.Text = $"{Own.Player.getSpeedupCost(job.End + 1000).getAmount()}";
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
        if ((now.Clip, now.Loop) == (moment.Clip, moment.Loop)) return;
        var clip = keeper.Set(0, now.Clip, now.Loop);
        (clip.Time, clip.Rate) = (now.Loop ? now.Time % clip.Length : now.Time, now.Rate);
        moment = now;
        Silence();
        if (now.Sound != "" && Sounds.Names.Contains(now.Sound)) sound = now.Loop ? SoundsUtils.PlaySoundLoop(now.Sound) : SoundsUtils.PlaySoundForce(now.Sound);
    }

    /// <summary>Who has nothing to do has time for a joke.</summary>
    void Greet()
    {
        if (queue.Making != null || hurried != null) return;
        moment = default;
        Lead(new(kind.Idle[^1], 0, true));
        greets = Clock.Time + keeper.Data.Length(kind.Idle[^1]);
    }

    void Silence()
    {
        if (sound.Exists()) sound!.Node.Destroy();
        sound = null;
    }

    /// <summary>What leaves the keeper's hands lies on its shelf when his clip ends.</summary>
    void HandOver(long now)
    {
        var (job, seconds) = hurried is var (done, end) ? (done, (float)(end - Clock.Time)) : (queue.Making, queue.Making is { } made ? (made.End - now) / 1000f : 0);
        if (job == null) return;
        var finish = kind.CraftOf(Pictures.ViewOfItem(job.Item)).Finish;
        work.Bring(job, seconds, keeper.Data.Length(finish) - keeper.Data.Events(finish)[0].Time);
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
        var first = queue.Making == null ? 0 : 1;
        for (var i = first; i < Places; i++)
            if (queue.Waiting.ElementAtOrDefault(i - first) is { } next) orders.Cell(Pictures.OfItem(next.Item), PlaceOf(i), Row, size: Slot);
            else orders.Picture(Skin.Free, PlaceOf(i), Row, Slot, Slot);
        if (Plan.getAddSlotsPrice().ElementAtOrDefault(state.getUpgradedSlots()) is not { } cost) return;
        var more = orders.Picture(Skin.Free, PlaceOf(Places), Row, Slot, Slot);
        more.Node.Badge(Marks.Plus, Dye.Orange, 0, 14, 48);
        more.Node.Amounts(0, -26, 32, onWood: true, (Pictures.OfCurrency(cost.getCurrencyId()), $"{cost.getAmount()}"));
        more.AsButton().Clicks.Add(() => BuySlot(cost));
    }

    static float PlaceOf(int order) => Middle + order * (Slot + 6) + (order > 0 ? 20 : 0);

    /// <summary>Shows where the recipe in the hand would wait.</summary>
    void Preview(FinishedGoodGameData? good)
    {
        if (good != null == wanted.Exists()) return;
        if (wanted.Exists()) wanted!.Destroy();
        wanted = null;
        var next = queue.Waiting.Count + (queue.Making == null ? 0 : 1);
        if (good == null || next >= Places) return;
        var cell = orders.Cell(Pictures.OfItem(good.getId()), PlaceOf(next), Row, size: Slot);
        (cell.Alpha, wanted) = (0.6f, cell.Node);
    }

    /// <summary>All recipes side by side, those of later levels last. Only the next of these is shown.</summary>
    void ShowTray()
    {
        tray.DestroyChildren();
        var goods = Plan.getCraftItems().Select(ShopQueue.GoodOf).OrderBy(good => good.getRequiredLevel()).ToList();
        var known = goods.Count(good => good.getRequiredLevel() <= AppModel.GetMyLevel());
        goods = [.. goods.Take(Math.Max(known + 1, 4))];
        var step = Math.Min(Card + 8, Room / goods.Count);
        var board = tray.Picture(Woodwork.Tray, 0, 70, goods.Count * step + 36, 160).Node;
        recipes = [.. goods.Select((good, i) => new RecipeCard(good, Order, Preview).Show(board, (i - (goods.Count - 1) / 2f) * step)).OfType<HandTool>()];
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

    /// <returns>Whether it is in the barn now.</returns>
    bool Collect(Job job, Vector3 from)
    {
        var got = Deed.Do(Own.Production, rule => rule.finishProduction(state.getId(), job.Id), net => net.FinishProduction(state.getId(), job.Id), refusal =>
        {
            if (refusal.getErrorCode() != SessionErrors.NO_PLACE_IN_BARN) Refusals.Log(refusal);
            else if (warned && BarnRoom.CanGrow) FabricUIController.LoadUI(GameScenes.Barn_Full);
            else Toast.Show("UI/Barn_Full/Title");
            warned = true;
        }, from: from, fly: [ParticlesUtils.CollectItemUI, ParticlesUtils.GainExpUI, ParticlesUtils.CollectCareUI]);
        if (got) warned = false;
        return got;
    }

    /// <summary>What the player pays for he sees finished at once.</summary>
    void SpeedUp()
    {
        if (queue.Making is not { } job) return;
        var cost = Own.Player.getSpeedupCost(job.End).getAmount();
        if (!Deed.SpeedUp(Own.Production, rule => rule.speedUpProduction(state.getId(), cost), net => net.SpeedUpProduction(state.getId(), cost))) return;
        var craft = kind.CraftOf(Pictures.ViewOfItem(job.Item));
        Lead(new(craft.Finish, 0, false, craft.Sound + "_End"));
        if (ShopQueue.At(state, AppModel.GetTimestamp()).Finished.FirstOrDefault(done => done.Id == job.Id) is { } done) hurried = (done, Clock.Time + keeper.Data.Length(craft.Finish));
    }

    void BuySlot(PriceGameData price) =>
        Deed.Do(Own.Production, rule => rule.buyProductionSlot(state.getId()), net => net.BuyProductionSlot(state.getId()),
            refusal => Refusals.Show(refusal, PlayerValueType.CurrenciesCoin + price.getCurrencyId()), "buy_things", fly: ParticlesUtils.SpentCurrency);
}
