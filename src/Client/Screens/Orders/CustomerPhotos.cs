using Client.Catalogues;
using Client.Widgets;

namespace Client.Screens;

/// <summary>Photos of all customers of the order center, on two boards: beside the stall, or above it in a tall window.</summary>
/// <param name="anchor">In the middle of the window's upper edge.</param>
/// <param name="select">Called with the index of the order whose photo is tapped.</param>
/// <param name="decline">Called when the player wants to send the selected customer away.</param>
sealed class CustomerPhotos(Node anchor, Action<int> select, Action decline)
{
    /// <summary>The number of photos on each of the two boards.</summary>
    const int PhotosPerBoard = 3;

    /// <summary>From the middle of a photo to that of the next one.</summary>
    const int PhotoDistance = 180;

    const int PhotoWidth = 150;
    const int PhotoHeight = 172;

    /// <summary>The length of a board with all its photos. With fewer photos it is shorter.</summary>
    const int BoardLength = 580;

    /// <summary>True if the window is high enough for photos above the stall.</summary>
    public static bool AreAboveStall => Build.WindowHeight > 900;

    /// <summary>The photos, by the indexes of their orders.</summary>
    readonly List<Sprite> photos = [];

    /// <summary>The number of orders and the place of the photos for which the boards were built.</summary>
    (int OrderCount, bool AreAboveStall) shownLayout;

    /// <summary>Shows the photos of all orders. Each photo stays the same button, so that the player can tap several quickly.</summary>
    /// <param name="orders">The order in each slot; null for an empty slot. Only the first six are shown.</param>
    /// <param name="selectedIndex">The slot whose photo gets a frame, and a cross to send the customer away.</param>
    public void Show(List<FarmOrderPlayerState?> orders, int selectedIndex)
    {
        if (shownLayout.SetIfChanged((orders.Count, AreAboveStall))) AddBoards(orders.Count);
        for (var i = 0; i < photos.Count; i++) ShowOrder(photos[i], orders[i], i, i == selectedIndex);
    }

    /// <summary>Replaces the boards by others with empty photos.</summary>
    void AddBoards(int orderCount)
    {
        anchor.DestroyChildren();
        photos.Clear();
        for (var side = 0; side < 2 && photos.Count < orderCount; side++)
        {
            var direction = side * 2 - 1;
            var photoCount = Math.Min(PhotosPerBoard, orderCount - photos.Count);
            var length = BoardLength - (PhotosPerBoard - photoCount) * PhotoDistance;
            var board = AreAboveStall ? anchor.Picture(Woodwork.PinBoard, direction * (12 + length / 2), -186, length, 206)
                : anchor.Picture(Woodwork.PinBoard, direction * 519, -82 - length / 2, 194, length);
            for (var i = 0; i < photoCount; i++)
            {
                var index = photos.Count;
                var offset = (i - (photoCount - 1) / 2f) * PhotoDistance;
                var photo = AreAboveStall ? board.Node.Picture(Papers.Card, offset, -4, PhotoWidth, PhotoHeight)
                    : board.Node.Picture(Papers.Card, 0, -offset, PhotoWidth, PhotoHeight);
                photo.AsButton().WithKey($"customer {index}").Clicked.Add(() => select(index));
                photos.Add(photo);
            }
        }
    }

    /// <summary>
    /// Shows a customer with the items that he wants on his photo, and a present if he brings one. While nobody is there, it shows a clock.
    /// </summary>
    /// <param name="order">Null for an empty slot.</param>
    /// <param name="index">The slot of the order.</param>
    void ShowOrder(Sprite photo, FarmOrderPlayerState? order, int index, bool isSelected)
    {
        var isReady = Customers.IsReady(order);
        photo.Picture = isReady ? Papers.ReadyCard : Papers.Card;
        photo.Tilt(isSelected ? 0 : index % 2 == 0 ? 2 : -2.5f);
        var photoNode = photo.Node;
        photoNode.DestroyChildren();
        if (Customers.IsHere(order))
        {
            photoNode.Picture(Customers.GetBackdrop(order).Picture(128, 106), 0, 20);
            photoNode.Picture(Customers.FaceOf(order.getCharacter()), 0, 28, 112, 112);
            if (order.getSpecialItemsReward().Count > 0) photoNode.Picture(Items.Picture("Present_Order"), -46, -8, 44, 44);
            var requiredItems = order.getRequiredItems();
            var itemSize = Math.Min(38, 128 / Math.Max(1, requiredItems.Count));
            for (var i = 0; i < requiredItems.Count; i++)
                photoNode.Picture(Pictures.OfItem(requiredItems[i].getId()), itemSize * (i - (requiredItems.Count - 1) / 2f),
                    -54, itemSize, itemSize);
        }
        else
        {
            photoNode.Picture(Backdrop.Locked.Picture(128, 106), 0, 20);
            photoNode.Picture(Items.Picture("Clock"), 0, 24, 76, 76);
            if (Customers.IsComing(order)) photoNode.Text("", 0, -56, 132, 30, 20).ShowCountdown(Customers.GetArrivalTime(order));
        }
        if (isSelected) photoNode.Picture(Skin.SelectionFrame, 0, 0, 156, 178);
        photoNode.Picture(Papers.Pin, 0, 80);
        // The first of several quick clicks may have selected the photo, and the cross has only then appeared under the pointer.
        if (isSelected && Customers.IsHere(order)) photoNode.RoundButton(Icons.Cross, 62, 72, UiColor.Red, 50).OnFirstClick(decline);
        else if (isReady) photoNode.Badge(Icons.Check, UiColor.Green, 60, 70, 46);
    }
}
