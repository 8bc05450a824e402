namespace Gallery.Drafts;

/// <summary>Somebody waves once, without hurry.</summary>
static class Greeting
{
    public static void Of(AnimPlayer who)
    {
        who.SetFloat(AnimPlayer.Id("ActionSpeed"), 0.5f);
        who.Play(AnimPlayer.Id("Wave"));
    }
}
