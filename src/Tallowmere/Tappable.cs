namespace Tallowmere;

/// <summary>Something that answers a tap with a sound and a deed.</summary>
sealed class Tappable : Component
{
    SoundSource voice = null!;

    public string Sound { get; set; } = "button_ok";
    public Action Deed { get; set; } = () => { };

    public void Tap()
    {
        voice.Clip = Sounds.Find(Sound);
        voice.Play();
        Deed();
    }

    protected override void OnCreated()
    {
        voice = Node.Add<SoundSource>();
        Node.Add<Body>();
        Node.GetDown<MeshView>()!.Node.Add<Box>().FitMesh();
    }
}
