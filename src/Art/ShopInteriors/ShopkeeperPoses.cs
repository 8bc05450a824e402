namespace Art;

/// <summary>
/// Poses and animations that several shopkeepers share. Positions are in the model's space. Set the pose of the body first: arms, head and
/// eyes depend on it.
/// </summary>
static class ShopkeeperPoses
{
    /// <summary>The part of its full length to which an arm may be stretched.</summary>
    const float MaxArmStretch = 0.98f;
    /// <summary>The largest angle by which <see cref="TurnFace"/> turns the eyes, in degrees.</summary>
    const float MaxEyeTurn = 11;

    /// <summary>The face of the customer, which is the player's: in front of the counter, where the camera is.</summary>
    public static readonly Vector3 CustomerFace = new(-0.8f, 2.2f, 5);

    /// <summary>Bends an arm so that its hand reaches a position. An arm that is too short grows longer, but its hand does not.</summary>
    /// <param name="armNumber">1 for the right arm, 2 for the left one.</param>
    public static void Reach(this Pose pose, int armNumber, Vector3 position)
    {
        var (shoulderPivot, elbowPivot, handPivot) =
            (GetPivot(pose, $"Arm{armNumber}"), GetPivot(pose, $"Elbow{armNumber}"), GetPivot(pose, $"Hand{armNumber}"));
        var (upperArm, forearm, target) = (elbowPivot - shoulderPivot, handPivot - elbowPivot, ToBodySpace(pose, position) - shoulderPivot);
        var (upperLength, forearmLength, direction) = (upperArm.Length(), forearm.Length(), Vector3.Normalize(target));
        var reach = Math.Clamp(target.Length(), forearmLength - upperLength + 0.01f, (upperLength + forearmLength) * MaxArmStretch);
        var elbowDistance = (upperLength * upperLength - forearmLength * forearmLength + reach * reach) / (2 * reach);
        Vector3 elbowSide = new(armNumber == 1 ? 0.8f : -0.8f, -1, -0.4f);
        var elbowTarget = direction * elbowDistance
            + Vector3.Normalize(elbowSide - direction * Vector3.Dot(elbowSide, direction)) * MathF.Sqrt(Math.Max(0,
                upperLength * upperLength - elbowDistance * elbowDistance));
        var shoulderRotation = RotationBetween(upperArm, elbowTarget);
        pose[$"Arm{armNumber}"].Rotate(shoulderRotation);
        var elbowRotation =
            RotationBetween(forearm, Vector3.Transform(direction * reach - elbowTarget, Quaternion.Inverse(shoulderRotation)));
        pose[$"Elbow{armNumber}"].Rotate(elbowRotation);
        if (target.Length() <= reach) return;
        // At rest the arm hangs down, so it grows along Y.
        var hand = Vector3.Transform(direction * reach, Quaternion.Inverse(shoulderRotation));
        var stretch = MathF.Sqrt(target.LengthSquared() - hand.X * hand.X - hand.Z * hand.Z) / MathF.Abs(hand.Y);
        pose[$"Arm{armNumber}"].Scale(1, stretch, 1);
        pose[$"Arm{armNumber}"].Rotate(RotationBetween(Vector3.Transform(hand with { Y = hand.Y * stretch }, shoulderRotation), target));
        pose[$"Hand{armNumber}"].Scale(1, 1 / stretch, 1);
        // Only a hand that does not bend keeps its shape.
        pose[$"Hand{armNumber}"].Rotate(
            Quaternion.Slerp(Quaternion.Identity, Quaternion.Inverse(elbowRotation), Math.Min(1, 3 * stretch - 3)));
    }

    /// <summary>Puts a hand on a point of a prop, wherever the prop is now.</summary>
    /// <param name="armNumber">1 for the right arm, 2 for the left one.</param>
    /// <param name="prop">The joint of the prop.</param>
    /// <param name="point">Where the point is before any pose.</param>
    public static void Hold(this Pose pose, int armNumber, string prop, Vector3 point) =>
        pose.Reach(armNumber, Vector3.Transform(point, pose.Matrices[FindJointIndex(pose, prop)]));

    /// <summary>
    /// Turns the eyes and the head toward a position. If the body leans, the head leans back, so that the face stays visible.
    /// </summary>
    /// <param name="weight">How much of it is done, from 0 to 1.</param>
    public static void LookAt(this Pose pose, Vector3 position, float weight = 1) =>
        TurnFace(pose, weight * GetGazeAngles(pose, position), weight);

    /// <summary>Moves the gaze from one position to another. It turns evenly, however near or far they are.</summary>
    /// <param name="progress">0 to look at the first position, 1 for the second one.</param>
    /// <param name="weight">How much of it is done, from 0 to 1.</param>
    public static void LookAt(this Pose pose, Vector3 from, Vector3 to, float progress, float weight = 1) =>
        TurnFace(pose, weight * Vector2.Lerp(GetGazeAngles(pose, from), GetGazeAngles(pose, to), progress), weight);

    /// <summary>The direction from the head to a position, in degrees toward +X and down.</summary>
    static Vector2 GetGazeAngles(Pose pose, Vector3 position)
    {
        var target = ToBodySpace(pose, position) - (Vector3)Person.HeadCenter;
        return new(float.RadiansToDegrees(MathF.Atan2(target.X, MathF.Max(0.3f, target.Z))),
            -float.RadiansToDegrees(MathF.Atan2(target.Y, MathF.Max(0.3f, MathF.Abs(target.Z)))));
    }

    /// <summary>Turns the eyes and the head toward a direction of <see cref="GetGazeAngles"/>.</summary>
    /// <param name="uprightness">How much the head leans back against the lean of the body, from 0 to 1.</param>
    static void TurnFace(Pose pose, Vector2 gaze, float uprightness)
    {
        var (aside, down) = (gaze.X, gaze.Y);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, pose.Matrices[FindJointIndex(pose, "Body")]);
        var lean = uprightness * float.RadiansToDegrees(MathF.Asin(Math.Clamp(-forward.Y, -1, 1)));
        pose["Head"].Rotate(x: Math.Clamp(down * 0.25f, -22, 6) - lean, y: Math.Clamp(aside * 0.6f, -34, 34));
        TurnEyes(pose, Math.Clamp(aside * 0.5f, -MaxEyeTurn, MaxEyeTurn), Math.Clamp(down * 0.3f, -MaxEyeTurn, MaxEyeTurn));
    }

    /// <summary>Turns only the eyes, around the center of the head. The angles are in degrees, toward +X and down.</summary>
    public static void TurnEyes(this Pose pose, float aside, float down)
    {
        var (eyeDistance, x, y) = ((float)Person.HeadRadius.Z, float.DegreesToRadians(aside), float.DegreesToRadians(down));
        pose["Eyes"].Rotate(x: down, y: aside);
        pose["Eyes"].Move(eyeDistance * MathF.Sin(x), -eyeDistance * MathF.Sin(y),
            eyeDistance * (MathF.Cos(x) * MathF.Cos(y) - 1) + 0.004f);
    }

    /// <summary>The position of a joint before any pose.</summary>
    static Vector3 GetPivot(Pose pose, string joint) => pose.Rig.First(j => j.Name == joint).Pivot;

    /// <summary>Converts a position from the model's space to that of the body, which may lean or move.</summary>
    static Vector3 ToBodySpace(Pose pose, Vector3 position)
    {
        Matrix4x4.Invert(pose.Matrices[FindJointIndex(pose, "Body")], out var inverse);
        return Vector3.Transform(position, inverse);
    }

    /// <summary>The index of a joint in the pose, which must have it.</summary>
    static int FindJointIndex(Pose pose, string name)
    {
        var joint = 0;
        while (pose.Rig[joint].Name != name) joint++;
        return joint;
    }

    /// <summary>The shortest rotation from one direction to another.</summary>
    static Quaternion RotationBetween(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new(Vector3.Cross(from, to), from.Length() * to.Length() + Vector3.Dot(from, to)));

    /// <summary>Adds a paper bag on the counter, as ingredients come in, with a joint of its own.</summary>
    /// <param name="joint">The name of the new joint. <see cref="HideBag"/> moves the one called "Bag".</param>
    /// <param name="signColor">The colour of the round sign on the bag.</param>
    public static MeshBuilder PaperBag(this MeshBuilder keeper, string joint, Color signColor)
    {
        Xyz position = (0, ShopInterior.CounterTop, 0.5);
        Color paper = "D9A566";
        return keeper.Joint(joint, position).Box(position + (0, 0.2, 0), (0.3, 0.4, 0.2), paper, joint, bevel: 0.03)
            .Box(position + (0, 0.42, 0), (0.32, 0.07, 0.05), paper.Darker(0.12f), joint, bevel: 0.01)
            .Cap(position + (0, 0.2, 0.1), (0.07, 0.07, 0.012), signColor, (0, 0, 1), 90, joint);
    }

    /// <summary>Looks into the bag and puts it away under the counter.</summary>
    public static void HideBag(Pose pose, float t)
    {
        var (up, hidden) = (Pulse(t, 0.05f, 0.75f, 0.22f), SmoothStep((t - 0.55f) / 0.3f));
        Vector3 bagPosition = new(0, (float)ShopInterior.CounterTop + 0.25f * up - 0.5f * hidden, 0.5f - 0.15f * hidden);
        pose["Bag"].Move(y: bagPosition.Y - (float)ShopInterior.CounterTop, z: bagPosition.Z - 0.5f);
        pose["Bag"].Rotate(x: 16 * up);
        pose["Bag"].Scale(1 - 0.5f * hidden, 1 - hidden, 1 - hidden);
        pose["Body"].Rotate(x: 6 * up + 7 * hidden * (1 - hidden) * 4);
        pose["Body"].Move(y: -0.12f * hidden * (1 - hidden) * 4);
        pose.LookAt(bagPosition + new Vector3(0, 0.4f, 0));
        pose["Brows"].Move(y: 0.03f * up);
        pose.Reach(1, bagPosition + new Vector3(0.17f, 0.18f, 0));
        pose.Reach(2, bagPosition + new Vector3(-0.17f, 0.18f, 0));
    }

    /// <summary>
    /// Puts the finished good on the counter and looks at the customer. After 1.5 seconds the good disappears, as it flies to the shelf.
    /// </summary>
    public static void Serve(Pose pose, float t)
    {
        var (down, up, placed) = (Pulse(t, 0, 0.5f, 0.22f), SmoothStep((t - 0.4f) / 0.3f), SmoothStep((t - 0.85f) / 0.2f));
        Vector3 productPosition = new(0, 0.5f + 0.5f * up - 0.12f * placed, 0.42f + 0.28f * up);
        pose["Product"].Move(y: productPosition.Y - 0.95f, z: productPosition.Z - 0.62f);
        pose["Product"].Scale(SmoothStep((t - 0.35f) / 0.15f) * (1 - SmoothStep((t - 1.5f) / 0.12f)));
        pose["Body"].Move(y: -0.2f * down + 0.05f * up * (1 - placed), z: 0.05f);
        pose["Body"].Rotate(x: 12 * down - 4 * up * (1 - placed) + 6 * placed);
        pose.LookAt(productPosition + new Vector3(0, 0.1f, 0), CustomerFace, placed);
        pose["Head"].Rotate(z: 6 * placed * Wave(t));
        pose["Brows"].Move(y: 0.025f * up);
        pose["Mouth"].Scale(1 + 0.4f * up, 1 + 0.6f * up, 1);
        pose.Reach(1, productPosition + new Vector3(0.13f, -0.04f, -0.02f));
        pose.Reach(2, productPosition + new Vector3(-0.13f, -0.04f, -0.02f));
    }
}
