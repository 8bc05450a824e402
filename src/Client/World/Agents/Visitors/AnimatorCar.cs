using Client.Widgets;

namespace Client.World;

/// <summary>
/// The entertainer's car, which stands beside the gate as long as he has a box to offer. Who is too new here learns when he can have one.
/// </summary>
public sealed class AnimatorCar : GridElement
{
    public const string Model = "Car_Animator_Animated";

    ScalableTooltipObject? sign, info;
    Car car = null!;

    /// <summary>He is here, and his doors are open.</summary>
    internal bool IsOpen => car.phase == Car.Phase.Wait && Surprise.IsOffered;

    protected override void OnCreated()
    {
        var size = Models.Find(Model)!.Far.Bounds.Size * Sizes.Car;
        (type, Tall, car) = (Model, size.Z, Node.Get<Car>()!);
        var box = Node.Add<Box>();
        (box.Center, box.Size) = (new(0, size.Z / 2, 0), new(size.X, size.Z, size.Y));
    }

    protected override void OnUpdate()
    {
        if (sign.Exists() == (IsOpen && Surprise.IsForPlayer)) return;
        if (sign.Exists()) sign!.Node.Destroy();
        else sign =
            ScalableTooltipObject.Drop(Node, new(0, Tall, 0), Items.Picture(Surprise.Box), () => StatesController.I.state?.Open(this));
    }

    public override void Action()
    {
        if (!IsOpen) return;
        SoundsUtils.PlaySound("button_ok");
        var told = Leave();
        if (Surprise.IsForPlayer) FabricUIController.LoadUI(GameScenes.Animator_Menu);
        if (Surprise.IsForPlayer || told) return;
        info = ScalableTooltipObject.Over(Node, new(0, Tall, 0));
        info.Node.Bubble(string.Format(Texts.Get("Animator/Reach_level")!, Surprise.Level), 0, 0, 300);
    }

    public override bool Leave()
    {
        var told = info.Exists();
        if (told) info!.Node.Destroy();
        return told;
    }
}
