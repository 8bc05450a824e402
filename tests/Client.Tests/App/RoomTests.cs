using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Client.Tests.App;

public sealed class RoomTests
{
    static readonly string[] rooms =
        ["Core", "Catalogues", "Widgets", "Net", "PlayerActions", "Notifications", "World", "Screens", "Guidance", "DevTools", "Start"];

    [Fact]
    public void No_room_of_the_client_knows_a_later_one()
    {
        var home = Path.Combine(Path.GetDirectoryName(Here())!, "../../../src/Client");
        Assert.Equal(rooms.Order(), Directory.GetDirectories(home).Select(Path.GetFileName).Except(["bin", "obj"]).Order());
        Assert.Empty(rooms.SkipLast(1).SelectMany((room, place) =>
        {
            // By a using, or by a name with its room.
            var later = string.Join('|', rooms[(place + 1)..]);
            var uses = new Regex($@"Client\.({later})\b|(?<![\w.])({later})\.[A-Z]\w+");
            return Directory.GetFiles(Path.Combine(home, room), "*.cs", SearchOption.AllDirectories).SelectMany(file =>
                uses.Matches(File.ReadAllText(file)).Select(use => $"{Path.GetRelativePath(home, file)} knows {use.Value}"));
        }));
    }

    static string Here([CallerFilePath] string file = "") => file;
}
