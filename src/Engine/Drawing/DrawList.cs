using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>What is drawn in one go: runs of instances, and the joints of those that move.</summary>
sealed unsafe class DrawList : IDisposable
{
    const int JointsInRow = 256, TexelsInRow = 3 * JointsInRow;

    // What is not drawn. The graphics library calls counterclockwise faces the front: ours are clockwise.
    const int Front = 0, Back = 1;

    /// <summary>The picture, as the graphics card counts its places.</summary>
    public static readonly Rect Whole = new(-1, -1, 2, 2);

    readonly List<Run> runs = [];

    /// <summary>Each value of all instances by itself: see <see cref="Shape"/>.</summary>
    readonly Vector4[][] instances = [.. Enumerable.Range(0, Instance.Values).Select(_ => new Vector4[1024])];

    Vector4[] joints = new Vector4[TexelsInRow];
    int jointCount;
    bool uploaded;
    uint buffer;
    int room, textureRows;

    public int Count { get; private set; }

    public ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(runs);

    /// <summary>The texture with the transforms of all joints, there even without any: its lack would take a program of its own.</summary>
    public uint Joints { get; private set; }

    public void Clear()
    {
        runs.Clear();
        (Count, jointCount, uploaded) = (0, 0, false);
    }

    public void Add(in Instance instance, Pose? pose)
    {
        if (Count == instances[0].Length)
            foreach (ref var values in instances.AsSpan()) Array.Resize(ref values, Count * 2);
        (instances[0][Count], instances[1][Count], instances[2][Count]) = (instance.X, instance.Y, instance.Z);
        instances[3][Count++].X = pose == null ? -1 : Add(pose);
    }

    /// <summary>Fills a part of the picture, once the run has the square for its shape.</summary>
    public void Add(in Rect part)
    {
        var (center, half) = (part.Center, new Vector2(part.Width, part.Height) / 2);
        Add(new Instance(Matrix4x4.CreateScale(half.X, half.Y, 1) * Matrix4x4.CreateTranslation(center.X, center.Y, 0)), null);
    }

    /// <summary>Makes the instances from the given one on a run of the same shape.</summary>
    public void Run(Shape shape, int first = 0, Material? material = null, bool mirrored = false, int order = 0, float distance = 0)
    {
        material ??= Material.Painted;
        if (Count > first)
            runs.Add(new(shape, material, mirrored, first, Count - first, material.Queue, order,
                material.SeeThrough ? -distance : distance));
    }

    /// <summary>Puts the runs in order and everything into the graphics memory, once the list is complete.</summary>
    public void Upload()
    {
        if (uploaded) return;
        uploaded = true;
        runs.Sort();
        if (Count > room)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            room = instances[0].Length;
            buffer = Rlgl.LoadVertexBuffer(null, Instance.Values * room * sizeof(Vector4), true);
        }
        for (var i = 0; i < Instance.Values; i++)
            fixed (Vector4* data = instances[i])
                Rlgl.UpdateVertexBuffer(buffer, data, Count * sizeof(Vector4), i * room * sizeof(Vector4));
        if (jointCount > 0 || Joints == 0) UploadJoints();
    }

    public void Draw(in Run run)
    {
        Rlgl.SetCullFace(run.Mirrored ? Back : Front);
        run.Shape.Draw(buffer, room, run.First, run.Count);
    }

    public void Dispose()
    {
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        if (Joints != 0) Rlgl.UnloadTexture(Joints);
    }

    int Add(Pose pose)
    {
        var first = jointCount;
        jointCount += pose.Rig.Count;
        if (jointCount * 3 > joints.Length) Array.Resize(ref joints, joints.Length * 2);
        var at = first * 3;
        foreach (ref readonly var m in pose.Matrices)
        {
            joints[at++] = new(m.M11, m.M21, m.M31, m.M41);
            joints[at++] = new(m.M12, m.M22, m.M32, m.M42);
            joints[at++] = new(m.M13, m.M23, m.M33, m.M43);
        }
        return first;
    }

    void UploadJoints()
    {
        var rows = Math.Max(1, (jointCount + JointsInRow - 1) / JointsInRow);
        fixed (Vector4* data = joints)
        {
            if (rows <= textureRows)
                Rlgl.UpdateTexture(Joints, 0, 0, TexelsInRow, rows, PixelFormat.UncompressedR32G32B32A32, data);
            else
            {
                if (Joints != 0) Rlgl.UnloadTexture(Joints);
                textureRows = joints.Length / TexelsInRow;
                Joints = Rlgl.LoadTexture(data, TexelsInRow, textureRows, PixelFormat.UncompressedR32G32B32A32, 1);
            }
        }
    }
}

/// <summary>Copies of one shape that one call draws.</summary>
readonly record struct Run(Shape Shape, Material Material, bool Mirrored, int First, int Count, int Queue, int Order, float Distance)
    : IComparable<Run>
{
    public long Corners => (long)Shape.Size * Count;

    public int CompareTo(Run other) =>
        Queue != other.Queue ? Queue.CompareTo(other.Queue)
        : Order != other.Order ? Order.CompareTo(other.Order)
        : Distance.CompareTo(other.Distance);
}
