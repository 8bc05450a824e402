using Client.Catalogues;

namespace Client.Screens;

/// <summary>How players look to each other.</summary>
static class Avatars
{
    public static string OwnAvatar => AppModel.mainPlayerState.getPublicState().getPlayerProfile().getPlayerAvatar();

    /// <summary>His face on a round ground.</summary>
    public static Picture FaceOf(string avatar) => PictureTables.GetPicture(SpriteTableType.PlayerAvatars, KnownOrDefault(avatar));

    public static string ModelOf(string avatar) => Portraits.ModelNameOf(KnownOrDefault(avatar));

    /// <summary>Stands on the lower edge of his place and greets.</summary>
    public static void AddGreetingAvatar(this Node parent, string avatar, float x, float y, int width, int height, float turn = 0)
    {
        var animPlayer = parent.Portrait(ModelOf(avatar), x, y, width, height, turn);
        animPlayer.LoopAnimation(animPlayer.Graph!.States.Any(state => state.Name == "Wave") ? "Wave" : "Greet");
        // Who is wide is smaller, and would hover.
        var viewport = animPlayer.Node.GetInParents<ModelViewport>()!;
        viewport.Node.LocalPosition -= new Vector3(0, 0.47f * height + viewport.ToWidget(Vector3.Zero).Y, 0);
    }

    /// <summary>Others may have a newer game, with more pictures.</summary>
    static string KnownOrDefault(string avatar) =>
        PictureTables.All[SpriteTableType.PlayerAvatars].Names.Contains(avatar) ? avatar : "avatar_default";
}
