namespace Client;

/// <summary>Names a thing of the barn, and says what it is good for, while the pointer rests on its picture.</summary>
static class ItemTip
{
    const int Wide = 320, High = 118;

    public static Sprite Tells(this Sprite picture, string item)
    {
        var view = Pictures.ViewOfItem(item);
        picture.FitHitBox = true;
        if (picture.Node.Get<HitBox>() == null) picture.Node.Add<HitBox>();
        picture.Node.Add<Hint>().Build = place =>
        {
            // Beside the picture, which may be pale.
            var tip = place.Bubble("", 0, picture.Height / 3, Wide, High);
            tip.Text($"GameItems/{view}", 0, 34, Wide - 40, 34, 26);
            tip.Text($"GameItemsDescriptions/{view}", 0, -16, Wide - 40, 56, 20);
        };
        return picture;
    }
}
