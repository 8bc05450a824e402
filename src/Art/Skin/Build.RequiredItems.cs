namespace Art;

// Required items.
public static partial class Build
{
    /// <summary>
    /// A required item with the owned and the required amount. While some are missing, it has a button to buy them, the only
    /// <see cref="Engine.Button"/> among its children.
    /// </summary>
    public static Node RequiredItem(this Node parent, Picture picture, int owned, int required, float x, float y)
    {
        var cell = parent.Cell(picture, x, y, size: 122).Node;
        cell.OwnedOfRequired(owned, required, 0, -60);
        if (owned < required) cell.RoundButton(Icons.Plus, 56, 52, UiColor.Orange, 52);
        return cell;
    }
}
