namespace Data.Tests;

public class CellFormatTests
{
    public static TheoryData<string, IRecord, string, string> Cells => new()
    {
        { "a price", new PriceGameData(), "120 tokens", "amount:120,currency_id:2," },
        { "a share of a reward", new MergeRewardItemGameData(), "30% coin 50", "amount:50,chance:30,id:coin," },
        { "one of a thing", new RequiredItemGameData(), "bread", "amount:1,item_id:bread," },
        { "a material by its short name", new RequiredItemGameData(), "2 rope", "amount:2,item_id:material_habitat_rope," },
        { "a piece that is called as a material", new MergeItemGameData(), "paint 3", "chance:0,id:paint,is_blocked:0,level:3," },
        { "a piece with its level in its name", new MergeItemGameData(), "20% box_5", "chance:20,id:box_5,is_blocked:0,level:5," },
        { "a record of one field", new CareLevelCraftTimerGameData(), "1h 30m", "time:5400000," },
    };

    [Theory, MemberData(nameof(Cells))]
    public void A_cell_is_read_as_a_small_record(string description, IRecord kind, string cell, string fields) =>
        Assert.Equal((description, $"object({kind.Kind.Name}){{{fields}}}"),
            (description, CellFormat.ParseRecord(cell, kind.Kind).ToString()));

    [Fact]
    public void Rows_become_records_with_parts_and_kinds()
    {
        using var folder = new TableFolder(("goals", """
            id,kind,stages.kind,stages.amount,stages.reward
            bakers,Produce,GameItem,5,1 cash
            ,,GameItem,50,"2 cash"
            guests,Visitors,Amount,20,
            """), ("more", """
            id,stages.kind,stages.exp
            bakers,GameItem,7
            """));
        var data = new AllGameData();
        var tables = new TableReader(folder.Path);
        tables.Fill(data, "goals", "achievements");
        tables.Fill(data, "more", "achievements");

        Assert.Empty(tables.Faults);
        Assert.Equal(["bakers", "guests"], data.getAchievements().Select(a => a.getId()));
        var stages = Assert.IsType<ProduceAchievementGameData>(data.getAchievements()[0])
            .getStages().Cast<GameItemAchievementStageGameData>();
        Assert.Equal([(5, 1, 0), (50, 2, 0), (0, 0, 7)], stages.Select(s => (s.getAmount(), s.getReward().getAmount(), s.getExp())));
        Assert.Equal("goals.csv, line 4 (guests)", tables.FindOrigin(data.getAchievements()[1])!.ToString());
    }

    [Theory]
    [InlineData("price", "many coins", "\"many\" is neither a whole number nor a currency")]
    [InlineData("build_time", "soon", "\"soon\" is no time")]
    [InlineData("colour", "red", "BuildObjectGameData has no field \"colour\"")]
    [InlineData("kind", "Castle", "\"Castle\" is no kind of BuildObjectGameData")]
    public void Unreadable_cells_are_reported_with_their_row(string column, string cell, string fault)
    {
        using var folder = new TableFolder(("houses", $"id,{column}\nhut,{cell}\n"));
        var tables = new TableReader(folder.Path);
        tables.Fill(new AllGameData(), "houses", "buildings");
        Assert.Equal([$"houses.csv, line 2 (hut), {column}: {fault}"], tables.Faults);
    }
}
