using Client.Catalogues;
using Client.Net;
using Client.PlayerActions;
using Client.Widgets;
using Client.World;

namespace Client.Screens;

// The boxes with the goods that a helicopter needs.
sealed partial class RescueScreen
{
    static readonly Picture openCrate = Woodwork.Crate(Palette.Wood);
    static readonly Picture closedCrate = Woodwork.Crate(Palette.Wood, isClosed: true);

    /// <summary>
    /// The box that the player filled last: its line and its index, from 0, and when, in the seconds of <see cref="Clock.Time"/>. It plays
    /// a short animation.
    /// </summary>
    (int Line, int Box, double Time) lastFilledBox;

    /// <summary>Adds the boxes of a flight in rows, with a conveyor belt below each row.</summary>
    /// <returns>The nodes of the boxes, in the order of the flight.</returns>
    List<Node> AddCrates(LandingPad pad, RescueHelicopterPlayerState flight)
    {
        var (crates, boxes) = (new List<Node>(), flight.getRequireItems());
        var (columns, distance, size) = boxes.Count > 4 ? (3, 128, 120) : (2, 172, 136);
        for (var i = 0; i < boxes.Count; i++)
        {
            var columnsInRow = Math.Min(columns, boxes.Count - i / columns * columns);
            var x = (i % columns - (columnsInRow - 1) / 2f) * distance;
            var y = (boxes.Count <= columns ? -190 : -120) - i / columns * 136;
            if (i % columns == 0) pad.Front.Picture(Woodwork.ConveyorBelt, 0, y - 58, 372, 38);
            crates.Add(AddCrate(pad, i, boxes[i], x, y, size));
        }
        return crates;
    }

    /// <summary>
    /// Shows how the boxes move into the helicopter one after the other, or out of it. The clock decides how far they are.
    /// </summary>
    /// <param name="startTime">When the first box starts, in Unix milliseconds.</param>
    /// <param name="isLoading">False if the boxes come out of the helicopter.</param>
    void MoveBoxes(LandingPad pad, RescueHelicopterPlayerState flight, long startTime, bool isLoading)
    {
        const float RideMilliseconds = 700;
        ShowParked(pad);
        SoundsUtils.PlaySoundLoop("rescue_center_conveyer_loop", pad.Front);
        var boxInterval = (RescueFlight.PackingMilliseconds - RideMilliseconds) / flight.getRequireItems().Count;
        var helicopterDoor = pad.Front.ToLocal(pad.Ground.ToWorld(new(10, 120, 0)));
        foreach (var (boxIndex, box) in AddCrates(pad, flight).Index())
        {
            var position = box.LocalPosition;
            pad.Front.RunEveryFrame(() =>
            {
                var progress = Math.Clamp((AppModel.GetTimestamp() - startTime - boxIndex * boxInterval) / RideMilliseconds, 0, 1);
                var towardDoor = isLoading ? progress : 1 - progress;
                box.Active = towardDoor < 1;
                box.LocalPosition = Vector3.Lerp(position, helicopterDoor, towardDoor * towardDoor);
                box.LocalScale = new(1 - 0.85f * towardDoor);
            });
        }
    }

    /// <summary>Adds a box to a pad: closed with what is in it, or open with what it needs.</summary>
    /// <param name="boxIndex">The index of the box in the flight.</param>
    /// <returns>The node of the box.</returns>
    Node AddCrate(LandingPad pad, int boxIndex, RescueItemRequiredPlayerState required, float x, float y, int size)
    {
        var isFull = required.getCompleteStatus();
        var crate = pad.Front.Picture(isFull ? closedCrate : openCrate, x, y, size, size * 122 / 136)
            .WithKey($"crate {pad.Line} {boxIndex}");
        if (isFull) ShowContent(crate, pad.Line, boxIndex, required);
        else ShowRequirement(crate, pad.Line, boxIndex, required);
        return crate.Node;
    }

    /// <summary>
    /// Shows the item in a full box, or the face of the friend who has filled it. A tap sends a helicopter that is full. Otherwise, a tap
    /// on a face shows who that was.
    /// </summary>
    void ShowContent(Sprite crate, int line, int boxIndex, RescueItemRequiredPlayerState required)
    {
        var helper = required.getHelpedBy();
        crate.Node.Picture(helper is { Length: > 0 }
            ? Avatars.FaceOf(AppNetwork.I.GetFriendPublicProfileCachedOrTemp(helper).getAvatar()) : Pictures.OfItem(required.getId()),
            0, 4, 80, 80);
        crate.Node.Badge(Icons.Check, UiColor.Green, 56, 44, 46);
        if (IsReadyToSend(Lines[line]!)) crate.AsButton().Clicked.Add(() => SendHelicopter(line));
        else if (helper is { Length: > 0 }) crate.AsButton().Clicked.Add(() => ShowHelper(required));
        if ((lastFilledBox.Line, lastFilledBox.Box) == (line, boxIndex) && Clock.Time - lastFilledBox.Time < 0.5)
            Tweens.To(() => 1.25f, scale => crate.Node.LocalScale = new(scale), 1, 0.3f, crate);
    }

    /// <summary>Opens a popup with the friend who has filled a box. The player can visit him from there.</summary>
    internal static void ShowHelper(RescueItemRequiredPlayerState box) => FabricUIController.OpenWindow(new("helper", screen =>
    {
        var helper = AppNetwork.I.GetFriendPublicProfileCachedOrTemp(box.getHelpedBy());
        var popup = screen.Popup(helper.getNick(), 620, 420, UiColor.Blue);
        popup.Node.Picture(Backdrop.Meadow.Picture(540, 270), 0, 10);
        popup.Node.AddGreetingAvatar(helper.getAvatar(), -110, 10, 210, 240, turn: -16);
        var crate = popup.Node.Picture(openCrate, 120, -30, 160, 144).Node;
        crate.Picture(Pictures.OfItem(box.getId()), 0, 8, 104, 104).WithItemTooltip(box.getId());
        crate.OwnedOfRequired(box.getAmount(), box.getAmount(), 0, -56, 96);
        popup.CloseButton();
        var visitButton = popup.MainButton("UI/Social_Menu/Visit", UiColor.Blue);
        visitButton.Enabled = !AppNetwork.I.IsMe(helper.getId());
        visitButton.Clicked.Add(() =>
        {
            if (helper.getAccessible()) ZooVisits.ViewUser(helper.getId());
            else TechnicalWorks.Open(isGameClosed: false);
        });
    }));

    /// <summary>
    /// Shows the item that an open box needs. In the player's own zoo, a tap fills the box from the barn, and a heart asks friends for
    /// help. They can be asked for one box of each flight.
    /// </summary>
    void ShowRequirement(Sprite crate, int line, int boxIndex, RescueItemRequiredPlayerState required)
    {
        var (box, owned) = (crate.Node, GameRules.Barn.amountOf(required.getId()));
        box.Picture(Pictures.OfItem(required.getId()), 0, 6, 92, 92);
        crate.WithItemTooltip(required.getId());
        if (!IsOwnZoo)
        {
            box.Tag(NumberFormat.Grouped(required.getAmount()), UiColor.Paper, 0, -48);
            return;
        }
        box.OwnedOfRequired(owned, required.getAmount(), 0, -48, 96);
        if (owned >= required.getAmount()) box.Badge(Icons.Plus, UiColor.Green, 56, 44, 50);
        else if (required.getHelpRequested()) box.Badge(Icons.Heart, UiColor.Red, 56, 44, 50);
        else if (AppNetwork.I.isSession && !Lines[line]!.getRequireItems().Exists(other => other.getHelpRequested()))
            box.RoundButton(Icons.Heart, 56, 44, UiColor.Blue, 50).WithKey($"ask {line} {boxIndex}").Clicked.Add(() =>
                PlayerAction.Do(GameRules.Rescue, rule => rule.requestHelp(line, boxIndex),
                    net => net.RescueCenterRequestHelp(line, boxIndex), () => [new FriendHelpEventMessage(line)]));
        crate.AsButton().Clicked.Add(() => FillBox(line, boxIndex, required, box.Position));
    }

    /// <summary>
    /// Moves the required items from the barn into a box. If the player has too few, offers to buy them, and then fills the box. The last
    /// box starts the helicopter.
    /// </summary>
    /// <param name="startPosition">Where the icons of the reward start, on the screen.</param>
    void FillBox(int line, int boxIndex, RescueItemRequiredPlayerState required, Vector3 startPosition)
    {
        var filled = PlayerAction.Do(GameRules.Rescue, rule => rule.putItemToBox(line, boxIndex),
            net => net.RescueCenterPutItemToBox(line, boxIndex),
            () => Lines[line]!.getTimer() == 0 ? [] : [new RescueStartedEventMessage(line)],
            refusal => Refusals.Show(refusal, shortage: new(BuyItemType.PUT_RESCUE_1_BOX + line,
                [new RequiredItemGameData().setItemId(required.getId()).setAmount(required.getAmount())],
                () => FillBox(line, boxIndex, required, startPosition))),
            "rescue_center_item_put", startPosition, ParticlesUtils.GainExpUI);
        if (!filled) return;
        EventUtils.SendUpdateView(PlayerValueType.BarnItemAmount);
        if (Lines[line]!.getTimer() == 0) lastFilledBox = (line, boxIndex, Clock.Time);
        else SoundsUtils.PlaySoundForce("rescue_center_helicopter_flying_away_big");
    }

    /// <summary>
    /// Shows, in a friend's zoo, the box for which he needs help, what the player gets for it, and the button that fills it.
    /// </summary>
    static void ShowHelpRequest(LandingPad pad, RescueHelicopterPlayerState flight, RescueItemRequiredPlayerState required)
    {
        var item = AppModel.GameData.getOneOfItems(required.getId())!;
        var owned = GameRules.Barn.amountOf(required.getId());
        pad.Front.Glow("FFF8C0", 0, -192, 560, 1);
        var board = pad.Front.Picture(Woodwork.PinBoard, 0, -192, 372, 272).Node;
        var crate = board.Picture(openCrate, -84, 46, 156, 140).Node;
        crate.Picture(Pictures.OfItem(required.getId()), 0, 8, 104, 104).WithItemTooltip(required.getId());
        crate.OwnedOfRequired(owned, required.getAmount(), 0, -56, 96);
        board.Amounts(82, 82, 60, onWood: true, maxWidth: 152,
            (Items.Picture("Coin"), $"+{NumberFormat.Grouped(RescueCenter.GetHelpReward(item, required.getAmount()))}"));
        board.Amounts(82, 16, 60, onWood: true, maxWidth: 152,
            (Items.Picture("Experience"), $"+{NumberFormat.Grouped(item.getHeliExp() * required.getAmount())}"));
        board.Button("UI/Social_Menu/Help", 0, -84, UiColor.Green, 260).WithKey($"help {pad.Line}").Clicked.Add(() =>
            HelpHost(flight, required, crate.Position));
    }

    /// <summary>
    /// Fills a friend's box with items from the player's own barn, for coins and experience. If items are missing, offers to buy them, and
    /// then fills the box.
    /// </summary>
    /// <param name="flight">The friend's flight to which the box belongs.</param>
    /// <param name="startPosition">Where the icons of the reward start, on the screen.</param>
    static void HelpHost(RescueHelicopterPlayerState flight, RescueItemRequiredPlayerState required, Vector3 startPosition)
    {
        var helped = PlayerAction.Do(GameRules.Rescue, rule => rule.helpUser(required.getId(), required.getAmount()),
            net => net.RescueCenterHelpFriend(AppModel.UserId!, flight.getUniqueId(), flight.getRequireItems().IndexOf(required)),
            refusal => Refusals.Show(refusal, shortage: new(BuyItemType.UNTRACKABLE,
                [new RequiredItemGameData().setItemId(required.getId()).setAmount(required.getAmount())],
                () => HelpHost(flight, required, startPosition))),
            "rescue_center_item_put", startPosition, ParticlesUtils.GainExpUI, ParticlesUtils.CollectCoinsUI, ParticlesUtils.CollectCareUI);
        if (!helped) return;
        required.setCompleteStatus(true).setHelpedBy(AppModel.User!.getId());
        AppNetwork.I.UpdateFriendPublicProfile(AppModel.UserId!, AppModel.PlayerState);
    }
}
