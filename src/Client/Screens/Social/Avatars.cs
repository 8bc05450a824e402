using Client.Catalogues;

namespace Client.Screens;

/// <summary>The pictures and models that stand for players.</summary>
static class Avatars
{
    /// <summary>The id of the avatar that the player has chosen.</summary>
    public static string OwnAvatar => AppModel.mainPlayerState.getPublicState().getPlayerProfile().getPlayerAvatar();

    /// <summary>The avatar's face on a round background.</summary>
    /// <param name="avatar">The avatar's id. An unknown one gives the default avatar.</param>
    public static Picture FaceOf(string avatar) => PictureTables.GetPicture(SpriteTableType.PlayerAvatars, KnownOrDefault(avatar));

    /// <summary>The name of the avatar's model. An unknown avatar gives the default one.</summary>
    public static string ModelOf(string avatar) => Portraits.ModelNameOf(KnownOrDefault(avatar));

    /// <summary>Adds an avatar that stands on the lower edge of its area, and greets the player again and again.</summary>
    /// <param name="avatar">The avatar's id.</param>
    /// <param name="turn">In degrees; 0 to look at the player.</param>
    public static ModelViewport AddGreetingAvatar(this Node parent, string avatar, float x, float y, int width, int height, float turn = 0)
    {
        var animPlayer = parent.Portrait(ModelOf(avatar), x, y, width, height, turn);
        animPlayer.LoopAnimation(animPlayer.Graph!.States.Any(state => state.Name == "Wave") ? "Wave" : "Greet");
        // Wide models are scaled down, and would float above the edge.
        var viewport = animPlayer.Node.GetInParents<ModelViewport>()!;
        viewport.Node.LocalPosition -= new Vector3(0, 0.47f * height + viewport.ToWidget(Vector3.Zero).Y, 0);
        return viewport;
    }

    /// <summary>Returns the same avatar, or the default one if it is unknown here: another player may have a newer game.</summary>
    static string KnownOrDefault(string avatar) =>
        PictureTables.All[SpriteTableType.PlayerAvatars].Names.Contains(avatar) ? avatar : "avatar_default";
}
