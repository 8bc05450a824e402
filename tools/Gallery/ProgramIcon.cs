namespace Gallery;

/// <summary>Writes the icon of the program's file for Windows, with the lion that the window shows, too.</summary>
static class ProgramIcon
{
    /// <summary>The sizes in pixels in which Windows shows icons, from a window's title to large icons on a sharp screen.</summary>
    static readonly int[] sizes = [16, 20, 24, 32, 40, 48, 64, 96, 128, 256];

    public static void Save(string file)
    {
        const int HeaderBytes = 6;
        const int EntryBytes = 16;
        // In smaller pictures the light edge would take the room that the face needs.
        const int MinSizeWithEdge = 32;
        Vector3 cameraDirection = new(0.12f, 0.12f, 1);
        byte[][] pictures = [.. sizes.Select(size =>
        {
            var lion = size < MinSizeWithEdge ? ModelPictures.Prop("Lion_Face", size, size, cameraDirection)
                : ModelPictures.Picture("Lion_Face", size, size, cameraDirection);
            using var image = lion.RenderModel!(size, size)();
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        })];
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write((ushort)0);
        writer.Write((ushort)1); // an icon, no mouse cursor
        writer.Write((ushort)sizes.Length);
        var start = HeaderBytes + sizes.Length * EntryBytes;
        foreach (var (size, picture) in sizes.Zip(pictures))
        {
            // Width and height: 0 stands for 256. Then no palette.
            writer.Write([(byte)size, (byte)size, 0, 0]);
            writer.Write((ushort)1); // colour planes
            writer.Write((ushort)32); // bits per pixel
            writer.Write(picture.Length);
            writer.Write(start);
            start += picture.Length;
        }
        foreach (var picture in pictures) writer.Write(picture);
    }
}
