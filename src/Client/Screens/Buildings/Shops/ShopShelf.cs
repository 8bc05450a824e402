using Client.Catalogues;
using Client.Widgets;
using Client.World;

namespace Client.Screens;

/// <summary>
/// The shelf with a shop's finished goods. A tap takes one, a swipe takes several. Each keeps its slot until it is taken.
/// </summary>
/// <param name="shelf">Holds the pictures of the goods.</param>
/// <param name="interior">The room in which the shelf stands. It tells where a slot is on the screen.</param>
/// <param name="collect">Moves a good into the barn. Returns whether that was possible.</param>
sealed class ShopShelf(Node shelf, ModelViewport interior, Func<Job, Vector3, bool> collect)
{
    /// <summary>The width and height of a good's picture.</summary>
    const int GoodSize = 108;

    /// <summary>The distance in pixels between the points at which a swipe is checked.</summary>
    const float SwipeStep = 10;

    /// <summary>Where the shopkeeper holds out a finished good, in the room.</summary>
    static readonly Vector3 keeperHands = new(0, 1, -0.5f);

    /// <summary>Where the goods stand on the shelf, in the room. An index is a slot.</summary>
    static readonly Vector3[] slotPositions = [.. ShopInterior.ShelfSlots];

    /// <summary>The baskets of all slots; empty in a shop whose goods stand on the boards.</summary>
    readonly TrackPlayer[] baskets =
        [.. interior.Content.Children.Where(node => node.Name == "basket").Select(basket => basket.Get<TrackPlayer>()!)];

    /// <summary>The slot of each finished order, by the id of the order.</summary>
    readonly Dictionary<int, int> slotsByJob = [];

    /// <summary>The finished order of each picture on the shelf.</summary>
    readonly Dictionary<Node, Job> jobsByPicture = [];

    /// <summary>The ids of the orders that the present swipe has touched. Each is tried only once.</summary>
    readonly HashSet<int> swipedJobIds = [];

    /// <summary>The good that is on its way to the shelf, with its picture; null if there is none.</summary>
    (Job Job, Node Picture)? flyingGood;

    /// <summary>Where the swipe was in the last frame, in pixels; null if there is none.</summary>
    Vector2? lastSwipePosition;

    /// <summary>Shows the finished goods in place of the former ones: as many as the shelf can hold.</summary>
    public void ShowGoods(IEnumerable<Job> finished)
    {
        shelf.DestroyChildren();
        jobsByPicture.Clear();
        var jobs = finished.Take(slotPositions.Length).ToList();
        foreach (var removedJob in slotsByJob.Keys.Except(jobs.Select(job => job.Id)).ToList()) slotsByJob.Remove(removedJob);
        foreach (var job in jobs)
        {
            var position = interior.ToWidget(slotPositions[GetOrAssignSlot(job)]);
            var slotNode = new Node("place", shelf);
            if (baskets.Length == 0)
            {
                slotNode.Glow("FFE3A0", position.X, position.Y + 44, 190, 0.6f);
                slotNode.Picture(Lights.Shadow, position.X, position.Y + 2, 120, 30);
            }
            var good = new Node("good", slotNode) { LocalPosition = new(position.X, position.Y + GoodSize / 2 - 8, 0) };
            good.Add<HitBox>().Size = new(GoodSize, GoodSize);
            if (baskets.Length == 0) good.StandingItem(Pictures.OfItem(job.Item), 0, -GoodSize / 2, GoodSize);
            var button = good.Add<Button>().WithKey($"shelf {job.Item}");
            if (baskets.Length > 0) button.VisibleNode = baskets[slotsByJob[job.Id]].Node;
            button.Clicked.Add(() => Take(good));
            jobsByPicture[good] = job;
        }
        for (var slot = 0; slot < baskets.Length; slot++) FillBasket(baskets[slot], jobs.Find(job => slotsByJob[job.Id] == slot));
    }

    /// <summary>Shows a good in a basket. If it has only just been finished, it still drops into the basket.</summary>
    /// <param name="job">The order of the good; null empties the basket.</param>
    static void FillBasket(TrackPlayer basket, Job? job)
    {
        var good = job == null ? "" : Pictures.GetItemViewId(job.Item);
        if (basket.Skin == good) return;
        basket.Skin = good;
        if (job == null) return;
        (basket.GetPlayingClip(0) ?? basket.Play(0, ShopInteriors.DropClip, false)).Time = (AppModel.GetTimestamp() - job.End) / 1000f;
        basket.Enabled = true;
    }

    /// <summary>
    /// Called in each frame: disables the baskets in which the good lies by now. A model without a pose is not drawn again all the time.
    /// </summary>
    public void EndDrops()
    {
        foreach (var basket in baskets)
            if (basket.Enabled && basket.GetPlayingClip(0) is { } drop && drop.Time >= drop.Length)
                (basket.Enabled, basket.Node.Get<MeshView>()!.Pose) = (false, null);
    }

    /// <summary>
    /// Called in each frame: during the last seconds of an order, moves its good from the shopkeeper's hands to the shelf. Does nothing if
    /// the shelf is full.
    /// </summary>
    /// <param name="secondsLeft">Until it lies there.</param>
    /// <param name="flightSeconds">The duration of the whole flight.</param>
    public void ContinueFlight(Job job, float secondsLeft, float flightSeconds)
    {
        if (flyingGood is var (lastJob, oldPicture) && (lastJob != job || !oldPicture.Exists()))
        {
            oldPicture.Destroy();
            flyingGood = null;
        }
        if (secondsLeft > flightSeconds || secondsLeft <= 0 || slotsByJob.Count >= slotPositions.Length && !slotsByJob.ContainsKey(job.Id))
            return;
        var progress = 1 - secondsLeft / flightSeconds;
        var target = slotPositions[GetOrAssignSlot(job)] + (baskets.Length > 0 ? ShopInterior.DropStart : default);
        var (start, end) = (interior.ToWidget(keeperHands), interior.ToWidget(target));
        var position = Vector2.Lerp(start, end, MotionCurves.SmoothStep(progress)) + new Vector2(0, 90 * MathF.Sin(progress * MathF.PI));
        flyingGood ??= (job, shelf.Picture(Pictures.OfItem(job.Item), 0, 0, GoodSize, GoodSize).Node);
        flyingGood.Value.Picture.LocalPosition = new(position.X, position.Y + GoodSize / 2 - 8, 0);
    }

    /// <summary>
    /// Moves all goods into the barn that the finger has passed since the last frame, if there is room. A finger that drags a recipe leaves
    /// them on the shelf.
    /// </summary>
    public void ContinueSwipe()
    {
        if (Ui.Pointers is not [{ HasMoved: true } pointer, ..] || pointer.PressedNode?.Get<DragTool>() != null)
        {
            swipedJobIds.Clear();
            lastSwipePosition = null;
            return;
        }
        var start = lastSwipePosition ?? pointer.Position - pointer.MovedSincePress;
        var steps = Math.Max(1, (int)(Vector2.Distance(start, pointer.Position) / SwipeStep));
        for (var i = 1; i <= steps; i++)
            if (Ui.FindNodeAt(Vector2.Lerp(start, pointer.Position, i / (float)steps)) is { } picture
                && jobsByPicture.TryGetValue(picture, out var job)
                && swipedJobIds.Add(job.Id))
            {
                pointer.SuppressClick = true; // a good for which there is no room would be tried again
                Take(picture);
            }
        lastSwipePosition = pointer.Position;
    }

    /// <summary>Moves a good into the barn and removes its picture. Nothing changes if the barn has no room.</summary>
    void Take(Node picture)
    {
        if (!jobsByPicture.TryGetValue(picture, out var job) || !collect(job, picture.Position)) return;
        jobsByPicture.Remove(picture);
        picture.Parent!.Destroy();
    }

    /// <summary>The slot of a good. A new good gets the first free slot, and keeps it. If all are taken, this throws.</summary>
    int GetOrAssignSlot(Job job)
    {
        if (!slotsByJob.TryGetValue(job.Id, out var slot))
            slotsByJob[job.Id] = slot = Enumerable.Range(0, slotPositions.Length).First(candidate => !slotsByJob.ContainsValue(candidate));
        return slot;
    }
}
