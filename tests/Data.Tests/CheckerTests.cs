using System.Text;
using System.Text.RegularExpressions;
using Tools.Data.Checks;
using Tools.Data.Generation;

namespace Data.Tests;

public class CheckerTests
{
    [Fact]
    public void The_games_data_is_sound() =>
        Assert.Empty(Checker.FindFaults(new GameFiles(Tools.Data.DataCommands.FindDataFolder(AppContext.BaseDirectory))));

    [Theory]
    [InlineData("items", "Bread,1,1m,,2 wheat", "Bread,1,1m,,2 gold", "items.csv (bread): there is no item \"gold\"")]
    [InlineData("items", "1 wheat + 2 corn", "1 wheat + 2 tomato",
        "items.csv (bread_corn): tomato comes at level 12, but is asked for at 4")]
    [InlineData("items", "2 wheat + 1 egg + 1 butter", "2 wheat + 1 cookie", "items.csv (cookie): it is needed to make itself")]
    [InlineData("items", "2 coins,1 cash", "-2 coins,1 cash", "items.csv (wheat): amount is below 0")]
    [InlineData("items", "orange,Orange,21", "orange,Orange,99", "items.csv (orange): there are only 45 levels")]
    [InlineData("buildings", ",price,", ",cost,", "buildings.csv: there is no column \"price\"")]
    [InlineData("buildings", "habitat_black_bear,Habitat_BlackBear,5,5,,,43", "habitat_black_bear,Habitat_BlackBear,5,5,,,44",
        "levels.csv: level 43 brings nothing new")]
    [InlineData("shops", "bakery,", "bakry,", "shops.csv (bakry), id: there is no \"bakry\" in buildings.csv")]
    [InlineData("shops", "16 cash\"", "16 cash", "shops.csv, line 2: a quote is opened here and never closed")]
    [InlineData("roads", "-1,Road1,1,1,0", "-1,Road1,1,1,0,000", "roads.csv (-1): it has more cells than the table has columns")]
    [InlineData("items", "cookie,Cookie,", "cookie,,", "items.csv (cookie): it needs a view: the name of its model")]
    [InlineData("shops", "cookie, ", "",
        "items.csv (cookie): nothing makes cookie: add it to craft_items in shops.csv or crafted_item in animals.csv")]
    [InlineData("walls", "4,WallBush2,", "4,,", "walls.csv (4): it needs a view: the name of its model")]
    [InlineData("roads", "4,Road4,", "5,Road4,", "texts/en/screens.csv: there is no text \"UI/Tiles/Road5\"")]
    [InlineData("care", "big_cats,food", ",food", "care.csv (food): its first cell is empty, as if it added to a row above")]
    [InlineData("care", "clean,2h,food,1", "clean,2h,coins,25",
        "care.csv (big_cats): it does not use up care items as craft_rewards_queue brings them")]
    [InlineData("content/goods", "wheat,", "whaet,", "content/goods.csv (whaet): there is no item \"whaet\"")]
    [InlineData("content/goods", "sushi,", "salad,", "items.csv (sushi): no order asks for it: it needs a row in content/goods.csv")]
    [InlineData("content/levels", "7,4,", "8,4,", "content/levels.csv (8): the row of level 7 belongs here")]
    [InlineData("zoos", "3 wheat + 1 bread", "3 wheat + 1 braed", "zoos.csv (playerState): there is no \"braed\"")]
    [InlineData("avatars", "avatar_wolf,", "avatar_dog,", "avatars.csv: \"avatar_wolf\" is missing")]
    [InlineData("levels", "1,28,", "1,30,", "levels.csv: the first 1 levels ask for 30 experience, which must be above 0 and at most 28")]
    [InlineData("quests", "habitat_lion_end,3,", "habitat_lion_end,9,",
        "quests.csv (lion1): quests must be in the order of their levels")]
    [InlineData("merge/producers", "8,30m,90% eggs 1", "8,30m,80% eggs 1",
        "merge/producers.csv (chicken_6): the chances of its produced_items do not add up to 100%")]
    [InlineData("zoos/playerState", "bakery,2,8", "bakery,2,3",
        "zoos/playerState.csv (order_center): it stands on something else")]
    [InlineData("woods", "-15,20,5,5", "15,20,5,5", "woods.csv (Expansion_Pines05.2): it stands outside of the open land")]
    [InlineData("zoos/playerState", "env_tree2", "env_tree3",
        "zoos/playerState.csv (env_tree3): it comes at level 6, and the zoo is at 4")]
    [InlineData("items", "1 wheat + 2 corn", "1 wheat 2 corn",
        "items.csv (bread_corn), required_items: \"1 wheat 2 corn\" has two values for amount: put a "
            + "comma, + or \"or\" between two items")]
    [InlineData("levels", "200 coins + 1 cash", "200 coins 1 cash",
        "levels.csv (4), currency_rewards: \"200 coins 1 cash\" has two values for amount: put a "
            + "comma, + or \"or\" between two items")]
    [InlineData("shops", "11 cash, 16 cash", "11 cash, 16 cash, 22 cash",
        "shops.csv (bakery): its screen has room for 6 slots: add_slots_price can sell 4 at most")]
    [InlineData("purchases", "coins3,999", "coins_bag,999", "purchases.csv: coins must be sold as coins1 to coins6")]
    [InlineData("merge/store", "battery_3,5 cash", "battery_3,25 tokens",
        "merge/store.csv (battery_3): it must offer a disposable producer for cash")]
    [InlineData("merge/store", "battery_3,", "box_5,", "merge/store.csv (box_5): it must offer a disposable producer for cash")]
    [InlineData("merge/values", "6,20,", "6,14,",
        "merge/values.csv: a task pays less for a piece of level 6 than its parts bring unmerged")]
    [InlineData("content/rescues", "1 crop + 1 crop + 1 shop", "2 crop + 1 shop",
        "content/rescues.csv (first_aid): it asks for two of the same item: write \"1 crop + 1 crop\" for two different ones")]
    [InlineData("content/first_orders", "1 stone + 1 bricks", "1 stone + 1 cement",
        "content/first_orders.csv: the orders of a new zoo must bring 1 material_support_bricks for the first community building")]
    [InlineData("animals", "34,560,great_cats", "34,560,big_cats",
        "animals.csv (tiger1): its largest reward is 15 coins, but an order of its level pays ")]
    [InlineData("items", ",255\n", ",219\n", "items.csv (corn): \"219\" appears twice")]
    [InlineData("hints", "Product,4,8,5,2,,bread", "Product,4,8,5,2,,wheat",
        "hints.csv (bake_bread): no shop makes what it shows")]
    [InlineData("hints", "OrderClosedWith,bread", "OrderClosedWith,braed", "hints.csv (open_bakery): there is no item \"braed\"")]
    [InlineData("hints", "Feed,4,8,7,2,farm_chicken", "Feed,4,8,7,2,bakery",
        "hints.csv (feed_chickens): nobody lives in \"bakery\"")]
    [InlineData("texts/en/items", "Wheat,Wheat,", "Wheat,,", "texts/en/items.csv: there is no text \"GameItems/Wheat\"")]
    [InlineData("texts/en/messages", "Free,Free", "Gratis,Free",
        "texts/en/messages.csv (Gratis): nothing shows the text \"Gratis\"")]
    [InlineData("texts/en/messages", "Buy,Buy", "Free,Buy", "texts/en/messages.csv (Free): the text \"Free\" appears twice")]
    [InlineData("texts/en/messages", "Free,Free", "Free,{[AMOUNT]}", "texts/en/messages.csv (Free): the game does not fill in \"AMOUNT\"")]
    public void A_fault_is_reported_at_the_broken_row(string table, string oldText, string newText, string fault)
    {
        using var folder = CopyEnglishTables();
        var file = Path.Combine(folder.Path, table + ".csv");
        var originalText = File.ReadAllText(file);
        var index = originalText.IndexOf(oldText, StringComparison.Ordinal);
        File.WriteAllText(file, originalText.Remove(index, oldText.Length).Insert(index, newText));
        var faults = Checker.FindFaults(new GameFiles(folder.Path));
        // Without the line number, which changes with every new row above.
        Assert.Contains(faults, reported => Regex.Replace(reported, @", line \d+(?= \()", "").StartsWith(fault));
        Assert.InRange(faults.Count, 1, 3);
    }

    /// <summary>A copy of the game's tables without translations, which would repeat each fault of an English text.</summary>
    static TableFolder CopyEnglishTables()
    {
        var folder = TableFolder.CopyGameTables();
        foreach (var language in Directory.GetDirectories(Path.Combine(folder.Path, "texts")).Where(language => !language.EndsWith("en")))
            Directory.Delete(language, recursive: true);
        return folder;
    }

    [Fact]
    public void Faults_of_a_translation_are_reported()
    {
        using var folder = CopyEnglishTables();
        var texts = Path.Combine(folder.Path, "texts");
        (string Row, string Fault)[] rows =
        [
            ("Settings/Language,Polski", ""), ("Free,Gratis", ""), ("UpgradePanel/Fertilizer,worek | worki | worków", ""),
            ("Free,Za darmo", "the text appears twice"), ("Fre,Gratis", "English has no such text"),
            ("UpgradePanel/Hour,godzina | godzin", "it has 2 forms and needs 3"),
            ("UpgradePanel/Minute,minuta", "it needs 3 forms, as in \"hour | hours\""),
            ("Animator/Reach_level,Od poziomu {1}", "the game does not fill in {1}"),
            ("Social/Avatar required level,Od poziomu", "{[REQUIRED_LEVEL]} is missing"),
            ("Buy,Kupujemy to wszystko", "it has 20 letters, and there is room for 9"),
            ("Format/Number,12345", "write 12345.6 as your language does"),
        ];
        Directory.CreateDirectory(Path.Combine(texts, "pl"));
        File.WriteAllLines(Path.Combine(texts, "pl", "words.csv"), ["term,text", .. rows.Select(row => row.Row)]);
        Assert.Equal(
        [
            .. rows.Where(row => row.Fault != "").Select(row => row.Fault),
            "there is no text \"Settings/LanguageGlobal\", by which players choose the language",
        ], Checker.FindFaults(new GameFiles(folder.Path)).Select(fault => fault[(fault.IndexOf(": ", StringComparison.Ordinal) + 2)..]));
    }

    /// <summary>Each spreadsheet program writes its own separators and line ends.</summary>
    [Theory]
    [InlineData(',', "\r\n", true)]
    [InlineData(';', "\r\n", true)]
    [InlineData('\t', "\r", false)]
    public void A_table_may_come_from_any_spreadsheet(char separator, string lineEnd, bool withByteOrderMark)
    {
        using var folder = new TableFolder();
        string[] lines = [$"id{separator}name", $"1{separator}\"a{separator} \"\"b\"\"\"", $"2{separator}é"];
        File.WriteAllText(Path.Combine(folder.Path, "things.csv"), string.Join(lineEnd, lines), new UTF8Encoding(withByteOrderMark));
        var table = new TableReader(folder.Path).Read("things");
        Assert.Equal([$"1:a{separator} \"b\"", "2:é"], table.Rows.Select(row => $"{row["id"]}:{row["name"]}"));
    }

    [Fact]
    public void Letters_lost_by_an_old_encoding_are_reported()
    {
        using var folder = new TableFolder();
        File.WriteAllText(Path.Combine(folder.Path, "things.csv"), "id,name\n1,é\n", Encoding.Latin1);
        var tables = new TableReader(folder.Path);
        tables.Read("things");
        Assert.Equal(["things.csv, line 2 (1): it has lost letters: save the table as CSV in UTF-8"], tables.Faults);
    }

    [Fact]
    public void Captions_without_a_text_and_unused_texts_are_reported()
    {
        using var folder = TableFolder.CopyGameTables();
        var screen = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.Path, "..", "src")).FullName, "Page.cs");
        File.WriteAllText(screen, """window.Text("UI/Settings/Title"); window.Text("UI/Settings/Titel");""");
        var files = new GameFiles(folder.Path);
        var unusedTerms = files.English.Texts.Select(text => text.Term)
            .Where(term => term.StartsWith("UI/Settings/") && term != "UI/Settings/Title");
        Assert.Equal(
        [
            "there is no text \"UI/Settings/Titel\", but Page.cs shows it",
                .. unusedTerms.Select(term => $"nothing shows the text \"{term}\""),
        ], Checker.FindFaults(files).Where(fault => fault.Contains("UI/Settings/"))
            .Select(fault => fault[(fault.IndexOf(": ", StringComparison.Ordinal) + 2)..]));
    }

    [Fact]
    public void Captions_composed_by_code_are_checked_too()
    {
        using var folder = CopyEnglishTables();
        var page = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.Path, "..", "src")).FullName, "Page.cs");
        File.WriteAllText(page, """window.Text($"UI/Main_Menu/{Name}"); window.Text($"UI/Garden/No{bed}");""");
        var texts = Path.Combine(folder.Path, "texts", "en", "screens.csv");
        File.WriteAllLines(texts, File.ReadAllLines(texts).Where(line => !line.StartsWith("UI/Main_Menu/Tasks")));
        Assert.Equal(
        [
            "Page.cs: Terms.cs does not list the ends of the captions \"UI/Garden/No…\"",
            "texts/en/screens.csv: there is no text \"UI/Main_Menu/Tasks\", but Page.cs shows it",
        ], Checker.FindFaults(new GameFiles(folder.Path)).Where(fault => fault.Contains("UI/Garden")
            || fault.Contains("UI/Main_Menu/Tasks")));
    }
}
