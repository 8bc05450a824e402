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

    /// <summary>The length of a board with all its photos. With fewer photos it is shorter.</summary>
    const int BoardLength = 580;

    /// <summary>True if the window is high enough for photos above the stall.</summary>
    public static bool AreAboveStall => Build.WindowHeight > 900;

    /// <summary>Rebuilds all photos.</summary>
    /// <param name="orders">The order in each slot; null for an empty slot. Only the first six are shown.</param>
    /// <param name="selectedIndex">The slot whose photo gets a frame, and a cross to send the customer away.</param>
    public void Show(List<FarmOrderPlayerState?> orders, int selectedIndex)
    {
        anchor.DestroyChildren();
        foreach (var (side, boardOrders) in orders.Chunk(PhotosPerBoard).Take(2).Index())
        {
            var direction = side * 2 - 1;
            var length = BoardLength - (PhotosPerBoard - boardOrders.Length) * PhotoDistance;
            var board = AreAboveStall ? anchor.Picture(Woodwork.PinBoard, direction * (12 + length / 2), -186, length, 206)
                : anchor.Picture(Woodwork.PinBoard, direction * 519, -82 - length / 2, 194, length);
            for (var i = 0; i < boardOrders.Length; i++)
            {
                var index = side * PhotosPerBoard + i;
                var offset = (i - (boardOrders.Length - 1) / 2f) * PhotoDistance;
                ShowPhoto(board.Node, boardOrders[i], index, index == selectedIndex, AreAboveStall ? new(offset, -4) : new(0, -offset));
            }
        }
    }

    /// <summary>
    /// Adds the photo of a customer with the items that he wants, and a present if he brings one. While nobody is there, it shows a clock.
    /// A tap calls the function for selecting.
    /// </summary>
    /// <param name="order">Null for an empty slot.</param>
    /// <param name="index">The slot of the order.</param>
    /// <param name="position">Relative to the middle of the board.</param>
    void ShowPhoto(Node board, FarmOrderPlayerState? order, int index, bool isSelected, Vector2 position)
    {
        var isReady = Customers.IsReady(order);
        var photo = board.Picture(isReady ? Papers.ReadyCard : Papers.Card, position.X, position.Y, 150, 172)
            .Tilt(isSelected ? 0 : index % 2 == 0 ? 2 : -2.5f);
        photo.AsButton().WithKey($"customer {index}").Clicked.Add(() => select(index));
        var photoNode = photo.Node;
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
        photoNode.Picture(Papers.Pin, 0, 80);
        if (isSelected) photoNode.Picture(Skin.SelectionFrame, 0, 0, 156, 178);
        if (isSelected && Customers.IsHere(order)) photoNode.RoundButton(Icons.Cross, 62, 72, UiColor.Red, 50).Clicked.Add(decline);
        else if (isReady) photoNode.Badge(Icons.Check, UiColor.Green, 60, 70, 46);
    }
}
