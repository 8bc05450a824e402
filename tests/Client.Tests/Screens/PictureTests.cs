using System.Text.RegularExpressions;

namespace Client.Tests.Screens;

public partial class PictureTests
{
    [GeneratedRegex("Items\\.Picture\\(\"(\\w+)\"\\)")]
    static partial Regex ItemPattern { get; }

    [GeneratedRegex("(?:AnimatedModel|Portrait|ModelPictures\\.(?:Picture|Prop|Silhouette))\\(\"(\\w+)\"")]
    static partial Regex ModelPattern { get; }

    /// <summary>This includes pictures that a screen shows only in rare cases.</summary>
    [Fact]
    public void Every_picture_that_a_screen_names_exists()
    {
        Assert.Equal([], ItemPattern.Matches(SourceCode).Select(match => match.Groups[1].Value).Except(Items.Names));
        Assert.Equal([], ModelPattern.Matches(SourceCode).Select(match => match.Groups[1].Value).Where(name => Models.Find(name) == null));
    }

    [GeneratedRegex("(?:PlaySound(?:Force|Loop)?\\(|sound: )\"(\\w+)\"")]
    static partial Regex SoundPattern { get; }

    [Fact]
    public void Every_sound_that_the_game_names_exists() =>
        Assert.Equal([], SoundPattern.Matches(SourceCode).Select(match => match.Groups[1].Value).Except(Sounds.Names));

    public static TheoryData<SpriteTableType> Tables => [.. Enum.GetValues<SpriteTableType>()];

    [Theory, MemberData(nameof(Tables))]
    public void A_table_finds_all_its_pictures_and_shows_none_twice(SpriteTableType type)
    {
        if (type == SpriteTableType.Languages && Texts.LanguageCodes.Count == 0) Languages.Register();
        var table = PictureTables.All[type];
        Assert.NotEmpty(table.Names);
        Assert.Equal([], table.Names.Where(name => Record.Exception(() => table.Picture(name)) != null));
        Assert.Equal([], table.Names.GroupBy(table.Picture).Where(duplicates => duplicates.Count() > 1)
            .Select(duplicates => string.Join(" = ", duplicates)));
    }

    [Fact]
    public void Every_building_item_and_animal_has_its_picture()
    {
        var data = PackagedFiles.Load<AllGameData>("gameData");
        Assert.Equal([], data.getItems().Select(item => Pictures.GetItemViewId(item.getId())).Except(Items.Names));
        Assert.Equal([],
            data.getAnimals().Select(animal => Pictures.GetAnimalViewId(animal.getId())).Where(view => Models.Find(view) == null));
        Assert.All(data.getBuildings(), building => Assert.NotNull(Pictures.OfBuilding(building)));
    }

    static string SourceCode =>
        string.Concat(Directory.EnumerateFiles(Path.Combine(RepositoryFolder, "src", "Client"), "*.cs", SearchOption.AllDirectories)
        .Select(File.ReadAllText));

    static string RepositoryFolder
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder!.FullName, "Tallowmere.slnx"))) folder = folder.Parent;
            return folder.FullName;
        }
    }
}
