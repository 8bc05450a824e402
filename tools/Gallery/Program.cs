using Gallery;

// Draws sheets of models to look at:
//   gallery                  every family, and all icons
//   gallery animals icons    some of them
//   gallery barn             all goods, at the size in which a barn shows them
//   gallery screens          dialogs, and the parts of which screens are built
//   gallery zoo              a corner of a zoo, to see things side by side
//   gallery Lion_Big_Male    one model from all sides and in all its movements
// --out FOLDER says where; otherwise artifacts/gallery.
var words = args.ToList();
var folder = "artifacts/gallery";
if (words.IndexOf("--out") is var at and >= 0)
{
    folder = words[at + 1];
    words.RemoveRange(at, 2);
}
if (words.Count == 0) words = [.. Models.Families.Keys, "icons", "barn", "screens", "zoo"];

Directory.CreateDirectory(folder);
using var host = new Host(new HostOptions { Window = "Gallery", Hidden = true });
foreach (var word in words)
{
    var sheet = word == "icons" ? Sheets.Icons()
        : word == "barn" ? Sheets.Barn()
        : word == "screens" ? Screens.Sheet(host)
        : word == "zoo" ? Zoo.Sheet()
        : Models.Families.TryGetValue(word, out var family) ? Sheets.Family(family)
        : Models.Find(word) is { } model ? Sheets.Portrait(model)
        : null;
    if (sheet == null)
    {
        Console.Error.WriteLine($"There is no family or model \"{word}\". Families: {string.Join(", ", Models.Families.Keys)}");
        return 1;
    }
    var file = Path.Combine(folder, word + ".png");
    sheet.Save(file);
    Console.WriteLine(file);
}
return 0;
