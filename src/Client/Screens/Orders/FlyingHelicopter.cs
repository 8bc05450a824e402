using Client.World;

namespace Client.Screens;

/// <summary>
/// A rescue helicopter on its flight: it rises from its pad, becomes small over the hills, turns around half-way and lands again. The clock
/// alone decides where it is.
/// </summary>
sealed class FlyingHelicopter : Component
{
    const int Width = 476;
    const int Height = 330;

    /// <summary>The size of the helicopter over the hills, as a part of its size on the pad.</summary>
    const float SkyScale = 0.3f;

    /// <summary>Far away over the hills, the helicopter shrinks further, by up to this part of its size on the pad.</summary>
    const float FarScaleLoss = 0.14f;

    /// <summary>The rotation of a helicopter that stands or leaves, in degrees. Its nose points to the left.</summary>
    const float OutwardRotation = -24;

    /// <summary>The rotation of a helicopter on its way back, in degrees. Its nose points to the right.</summary>
    const float ReturnRotation = 204;

    /// <summary>The helicopter's position while it stands, relative to the pad's node.</summary>
    static readonly Vector2 padPosition = new(8, 138);

    /// <summary>The helicopter's position over the hills, where its climb ends, relative to the pad's node.</summary>
    static readonly Vector2 skyPosition = new(-96, 206);

    /// <summary>When the last box was filled, in Unix milliseconds. The boxes are packed first; only then the helicopter rises.</summary>
    long startTime;

    /// <summary>When the helicopter begins to land, in Unix milliseconds.</summary>
    long endTime;

    /// <summary>The model, which turns around during the flight.</summary>
    Node model = null!;

    /// <summary>The shadow on the pad. It fades as the helicopter rises.</summary>
    Sprite shadow = null!;

    /// <summary>Adds a helicopter that stands on its pad, with its shadow.</summary>
    /// <returns>Plays the animations of the helicopter's model.</returns>
    public static AnimPlayer AddParked(Node parent, string modelName)
    {
        parent.Picture(Lights.Shadow, -20, 56, 230, 56);
        return parent.AnimatedModel(modelName, padPosition.X, padPosition.Y, Width, Height, OutwardRotation, cameraSlope: 0.25f);
    }

    /// <summary>Adds a helicopter in flight. It moves by itself.</summary>
    /// <param name="startTime">When the last box was filled, in Unix milliseconds.</param>
    /// <param name="endTime">When the helicopter begins to land, in Unix milliseconds.</param>
    public static void AddFlying(Node parent, string modelName, long startTime, long endTime)
    {
        var animation = AddParked(parent, modelName);
        animation.Play(AnimPlayer.GetId("Fly"));
        var helicopter = parent.GetAllInChildren<ModelViewport>()[^1].Node.Add<FlyingHelicopter>();
        helicopter.startTime = startTime;
        helicopter.endTime = endTime;
        helicopter.model = animation.Node;
        helicopter.shadow = parent.Children[^2].Get<Sprite>()!;
        helicopter.UpdatePose();
    }

    protected override void OnUpdate() => UpdatePose();

    /// <summary>Puts the helicopter where it is at this moment.</summary>
    void UpdatePose()
    {
        var now = AppModel.GetTimestamp();
        var (altitude, secondsAway, turnedPart) = RescueFlight.GetPose(now, startTime, endTime);
        var distance = secondsAway / (secondsAway + 20);
        var sway = new Vector2(6 * MotionCurves.Wave(now / 12_000.0), 4 * MotionCurves.Wave(now / 8_200.0));
        var position = Vector2.Lerp(padPosition, skyPosition + new Vector2(-46 * distance, 12 * distance) + sway, altitude)
            + new Vector2(0, 46 * MathF.Sin(altitude * MathF.PI));
        Node.LocalPosition = new(position.X, position.Y, 0);
        Node.LocalScale = new(float.Lerp(1, SkyScale - FarScaleLoss * distance, altitude));
        shadow.Alpha = 1 - altitude;

        // The rotation ends with a full circle, as the helicopter stood before.
        var landedPart = now < endTime ? 0 : 1 - altitude;
        var angle = 180 + OutwardRotation + (ReturnRotation - OutwardRotation) * turnedPart
            + (360 + OutwardRotation - ReturnRotation) * landedPart;
        model.LocalEuler = model.LocalEuler with { Y = angle };
    }
}
