namespace Art;

/// <summary>
/// Poses and animations that several shopkeepers share. Positions are in the model's space. Set the pose of the body first: arms, head and
/// eyes depend on it.
/// </summary>
static class ShopkeeperPoses
{
    /// <summary>The part of its full length to which an arm may be stretched.</summary>
    const float MaxArmStretch = 0.98f;
    /// <summary>The largest angle of the eyes, in degrees.</summary>
    const float MaxEyeTurn = 11;

    /// <summary>The face of the customer, which is the player's: in front of the counter, where the camera is.</summary>
    public static readonly Vector3 CustomerFace = new(-0.8f, 2.2f, 5);

    /// <summary>Bends an arm so that its hand reaches a position. If the arm is too short, it moves away from the shoulder.</summary>
    /// <param name="armNumber">1 for the right arm, 2 for the left one.</param>
    public static void Reach(this Pose pose, int armNumber, Vector3 position)
    {
        var (arm, elbow, hand) =
            (GetPivot(pose, $"Arm{armNumber}"), GetPivot(pose, $"Elbow{armNumber}"), GetPivot(pose, $"Hand{armNumber}"));
        var (upper, fore, to) = (elbow - arm, hand - elbow, ToBodySpace(pose, position) - arm);
        var (a, b, toward) = (upper.Length(), fore.Length(), Vector3.Normalize(to));
        var far = Math.Clamp(to.Length(), b - a + 0.01f, (a + b) * MaxArmStretch);
        var given = toward * Math.Max(0, to.Length() - far);
        var along = (a * a - b * b + far * far) / (2 * far);
        Vector3 low = new(armNumber == 1 ? 0.8f : -0.8f, -1, -0.4f);
        var bent = toward * along
            + Vector3.Normalize(low - toward * Vector3.Dot(low, toward)) * MathF.Sqrt(Math.Max(0, a * a - along * along));
        var turn = RotationBetween(upper, bent);
        pose[$"Arm{armNumber}"].Rotate(turn);
        pose[$"Arm{armNumber}"].Move(given.X, given.Y, given.Z);
        pose[$"Elbow{armNumber}"].Rotate(RotationBetween(fore, Vector3.Transform(toward * far - bent, Quaternion.Inverse(turn))));
    }

    /// <summary>
    /// Turns the eyes and the head toward a position. If the body leans, the head leans back, so that the face stays visible.
    /// </summary>
    /// <param name="weight">How much of it is done, from 0 to 1.</param>
    public static void LookAt(this Pose pose, Vector3 position, float weight = 1)
    {
        var to = ToBodySpace(pose, position) - (Vector3)Person.HeadCenter;
        var aside = weight * float.RadiansToDegrees(MathF.Atan2(to.X, MathF.Max(0.3f, to.Z)));
        var down = weight * -float.RadiansToDegrees(MathF.Atan2(to.Y, MathF.Max(0.3f, MathF.Abs(to.Z))));
        var lean = weight
            * float.RadiansToDegrees(MathF.Asin(Math.Clamp(-Vector3.TransformNormal(Vector3.UnitZ, pose.Matrices[FindBodyIndex(pose)]).Y,
                -1, 1)));
        pose["Head"].Rotate(x: Math.Clamp(down * 0.25f, -22, 6) - lean, y: Math.Clamp(aside * 0.6f, -34, 34));
        TurnEyes(pose, Math.Clamp(aside * 0.5f, -MaxEyeTurn, MaxEyeTurn), Math.Clamp(down * 0.3f, -MaxEyeTurn, MaxEyeTurn));
    }

    /// <summary>Turns only the eyes, around the center of the head, in degrees.</summary>
    public static void TurnEyes(this Pose pose, float aside, float down)
    {
        var (far, x, y) = ((float)Person.HeadRadius.Z, float.DegreesToRadians(aside), float.DegreesToRadians(down));
        pose["Eyes"].Rotate(x: down, y: aside);
        pose["Eyes"].Move(far * MathF.Sin(x), -far * MathF.Sin(y), far * (MathF.Cos(x) * MathF.Cos(y) - 1) + 0.004f);
    }

    /// <summary>The position of a joint before any pose.</summary>
    static Vector3 GetPivot(Pose pose, string joint) => pose.Rig.First(j => j.Name == joint).Pivot;

    /// <summary>Converts a position from the model's space to that of the body, which may lean or move.</summary>
    static Vector3 ToBodySpace(Pose pose, Vector3 position)
    {
        Matrix4x4.Invert(pose.Matrices[FindBodyIndex(pose)], out var inverse);
        return Vector3.Transform(position, inverse);
    }

    static int FindBodyIndex(Pose pose)
    {
        var body = 0;
        while (pose.Rig[body].Name != "Body") body++;
        return body;
    }

    /// <summary>The shortest rotation from one direction to another.</summary>
    static Quaternion RotationBetween(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new(Vector3.Cross(from, to), from.Length() * to.Length() + Vector3.Dot(from, to)));

    /// <summary>Adds a paper bag on the counter, as ingredients come in.</summary>
    public static MeshBuilder PaperBag(this MeshBuilder keeper, string joint, Color signColor)
    {
        Xyz at = (0, ShopInterior.CounterTop, 0.5);
        Color paper = "D9A566";
        return keeper.Joint(joint, at).Box(at + (0, 0.2, 0), (0.3, 0.4, 0.2), paper, joint, bevel: 0.03)
            .Box(at + (0, 0.42, 0), (0.32, 0.07, 0.05), paper.Darker(0.12f), joint, bevel: 0.01)
            .Cap(at + (0, 0.2, 0.1), (0.07, 0.07, 0.012), signColor, (0, 0, 1), 90, joint);
    }

    /// <summary>Looks into the bag and puts it away under the counter.</summary>
    public static void HideBag(Pose pose, float t)
    {
        var (up, gone) = (Pulse(t, 0.05f, 0.75f, 0.22f), SmoothStep((t - 0.55f) / 0.3f));
        Vector3 at = new(0, (float)ShopInterior.CounterTop + 0.25f * up - 0.5f * gone, 0.5f - 0.15f * gone);
        pose["Bag"].Move(y: at.Y - (float)ShopInterior.CounterTop, z: at.Z - 0.5f);
        pose["Bag"].Rotate(x: 16 * up);
        pose["Bag"].Scale(1 - 0.5f * gone, 1 - gone, 1 - gone);
        pose["Body"].Rotate(x: 6 * up + 7 * gone * (1 - gone) * 4);
        pose["Body"].Move(y: -0.12f * gone * (1 - gone) * 4);
        pose.LookAt(at + new Vector3(0, 0.4f, 0));
        pose["Brows"].Move(y: 0.03f * up);
        pose.Reach(1, at + new Vector3(0.17f, 0.18f, 0));
        pose.Reach(2, at + new Vector3(-0.17f, 0.18f, 0));
    }

    /// <summary>Takes the finished good from below the counter, puts it down and looks at the customer.</summary>
    public static void Serve(Pose pose, float t)
    {
        var (down, up, set) = (Pulse(t, 0, 0.5f, 0.22f), SmoothStep((t - 0.4f) / 0.3f), SmoothStep((t - 0.85f) / 0.2f));
        Vector3 at = new(0, 0.5f + 0.58f * up - 0.2f * set, 0.42f + 0.2f * set);
        pose["Product"].Move(y: at.Y - 0.95f, z: at.Z - 0.62f);
        pose["Product"].Scale(SmoothStep((t - 0.35f) / 0.15f) * (1 - SmoothStep((t - 1.5f) / 0.12f)));
        pose["Body"].Move(y: -0.2f * down + 0.05f * up * (1 - set), z: 0.05f);
        pose["Body"].Rotate(x: 12 * down - 4 * up * (1 - set) + 6 * set);
        pose.LookAt(Vector3.Lerp(at + new Vector3(0, 0.1f, 0), CustomerFace, set));
        pose["Head"].Rotate(z: 6 * set * Wave(t));
        pose["Brows"].Move(y: 0.025f * up);
        pose["Mouth"].Scale(1 + 0.4f * up, 1 + 0.6f * up, 1);
        pose.Reach(1, at + new Vector3(0.16f, -0.02f, -0.04f));
        pose.Reach(2, at + new Vector3(-0.16f, -0.02f, -0.04f));
    }
}
