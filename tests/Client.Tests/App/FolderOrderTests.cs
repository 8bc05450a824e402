using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Client.Tests.App;

public sealed class FolderOrderTests
{
    static readonly string[] folders =
        ["Core", "Catalogues", "Widgets", "Net", "PlayerActions", "Notifications", "World", "Screens", "Guidance", "DevTools", "Start"];

    [Fact]
    public void No_folder_of_the_client_uses_a_later_one()
    {
        var clientFolder = Path.Combine(Path.GetDirectoryName(GetSourcePath())!, "../../../src/Client");
        Assert.Equal(folders.Order(), Directory.GetDirectories(clientFolder).Select(Path.GetFileName).Except(["bin", "obj"]).Order());
        Assert.Empty(folders.SkipLast(1).SelectMany((folder, index) =>
        {
            // Finds using directives, and names that begin with the name of a folder.
            var laterFolders = string.Join('|', folders[(index + 1)..]);
            var uses = new Regex($@"Client\.({laterFolders})\b|(?<![\w.])({laterFolders})\.[A-Z]\w+");
            return Directory.GetFiles(Path.Combine(clientFolder, folder), "*.cs", SearchOption.AllDirectories).SelectMany(file =>
                uses.Matches(File.ReadAllText(file)).Select(use => $"{Path.GetRelativePath(clientFolder, file)} knows {use.Value}"));
        }));
    }

    static string GetSourcePath([CallerFilePath] string file = "") => file;
}
