/*
 * Checks how JsonUtils turns JSON into records and back, and what the records do with loaded data.
 * The first tests feed small texts through DeserializeJson and compare either the log text of the
 * resulting record or the start of the exception message. Later ones follow a save through
 * Complete, which fills gaps left by null or absent fields, and then look records up by key. Each
 * test builds its own records, so the tests need no particular order.
 */
using System.Text.Json;

namespace Model.Tests;

public class JsonUtilsTests
{
    /// <summary>The JSON of a purchase, and the start of the text of the record that is read from it.</summary>
    public static TheoryData<string, string, string> PurchaseTexts => new()
    {
        { "no class",            """{"price":5}""",                                                             "Basic ,price:5," },
        { "null as class",       """{"_t":null,"price":5}""",                                                   "Basic ,price:5," },
        { "full name",           """{"_t":"com.bcv.qx.entity.GameData.CashPurchaseGameData","cash_amount":5}""", "Cash ,cash_amount:5," },
        { "simple name",         """{"_t":"cashpurchasegamedata","cash_amount":5}""",                           "Cash ,cash_amount:5," },
        { "class comes last",    """{"cash_amount":5,"x":{"_t":1},"_t":"CashPurchaseGameData"}""",              "Cash ,cash_amount:5," },
        { "unknown class",       """{"_t":"System.IO.FileInfo","price":5}""",                                   "Basic ,price:5," },
        { "class does not fit",  """{"_t":"com.bcv.qx.entity.GameData.PriceGameData","price":5}""",             "Basic ,price:5," },
        { "member in any case",  """{"PRICE":5,"id":"a"}""",                                                    "Basic ,id:a,price:5," },
        { "unknown member",      """{"colour":[1,{"id":"b"}],"price":5}""",                                     "Basic ,id:,price:5," },
        { "null text, number",   """{"id":null,"price":null}""",                                                "Basic ,id:,price:0," },
    };

    /// <summary>
    /// The purchase sits in a list of a larger record, so the list's element class decides what
    /// fits. A missing, null, unknown or unrelated "_t" gives the basic purchase instead of an
    /// error, while a fitting class is found by its full or simple name in any case.
    /// </summary>
    [Theory]
    [MemberData(nameof(PurchaseTexts))]
    public void Creates_only_records_of_fitting_classes(string caseName, string json, string expected)
    {
        // The expected text must hold exactly one space: "Cash ,cash_amount:5," splits into the
        // class prefix "Cash" and the fragment ",cash_amount:5,". The commas around the fragment
        // make it match a whole value, so a price of 50 would not pass for 5.
        var (kind, fields) = (expected.Split(' ')[0], expected.Split(' ')[1]);
        var text = JsonUtils.DeserializeJson<AllGameData>($$"""{"purchases":[{{json}}]}""").getPurchases()[0].ToString();

        Assert.True(text!.StartsWith($"object({kind}PurchaseGameData)") && text.Contains(fields), $"{caseName}: {text}");
    }

    /// <summary>
    /// Lines and columns count from 1, and the column is that of the first character of the wrong
    /// value. In the row with 1.5, two spaces, the quoted name of 22 characters, a colon and a
    /// space fill columns 1 to 26, so the number starts at 27. A broken name is reported at the
    /// start of its record instead. The first two rows check just the position, because they state
    /// no message text.
    /// </summary>
    public static TheoryData<string, string> DamagedTexts => new()
    {
        { "",                                      "Line 1, column 1: " },
        { "{\n  \"items\": [\n",                   "Line 3, column 1: " },
        { "{\n  \"max_friends_requests\": 1.5\n}", "Line 2, column 27: expected a whole number" },
        { "{\"max_friends_requests\": \"5\"}",     "Line 1, column 26: expected a whole number" },
        { "{\"items\":\n[5]}",                     "Line 2, column 2: expected a record" },
        { "{\"items\": {}}",                       "Line 1, column 11: expected a list" },
        { "{\"items\": [{\"id\": \"\\ud800\"}]}",  "Line 1, column 19: expected a text" },
        { "{\"\\ud800\": 1}",                      "Line 1, column 1: expected names" },
        { "[]",                                    "Line 1, column 1: expected a record" },
        { "{\"_t\":\"AllPlayerState\"}",           "Line 1, column 7: expected the class name of AllGameData" },
    };

    /// <summary>
    /// Assert.Throws accepts the exact type, so an exception derived from JsonException would fail
    /// here too.
    /// </summary>
    [Theory]
    [MemberData(nameof(DamagedTexts))]
    public void Error_messages_name_the_line_and_column(string json, string message) =>
        Assert.StartsWith(message, Assert.Throws<JsonException>(() => JsonUtils.DeserializeJson<AllGameData>(json)).Message);

    [Fact]
    public void Refuses_texts_that_are_too_long()
    {
        // Six million entries of 3 characters plus 14 around them make 18,000,014 bytes, which is
        // 17.2 units of 1,048,576 bytes and is reported as 17. The text is valid JSON, so its
        // length is the one reason to refuse it.
        var tooLong = $$"""{"items":[{{string.Concat(Enumerable.Repeat("{},", 6_000_000))}}{}]}""";
        Assert.Equal("Line 1, column 1: expected at most 16 MB, not 17",
            Assert.Throws<JsonException>(() => JsonUtils.DeserializeJson<AllGameData>(tooLong)).Message);
    }

    [Fact]
    public void Reads_any_record_that_names_its_class()
    {
        Assert.IsType<AllGameData>(JsonUtils.DeserializeJson<IRecord>(JsonUtils.SerializeJson(new AllGameData())));
        // IRecord gives no class to fall back on, unlike the list of purchases, so a missing or
        // unknown "_t" is an error here.
        Assert.Throws<JsonException>(() => JsonUtils.DeserializeJson<IRecord>("{}"));
        Assert.Throws<JsonException>(() => JsonUtils.DeserializeJson<IRecord>("""{"_t":"System.Object"}"""));
    }

    /// <summary>
    /// The whole text is compared, so the order of the fields and the indentation of two spaces
    /// count as well. Fields with the value zero are written, not left out.
    /// </summary>
    [Fact]
    public void Writes_the_class_name_first_and_leaves_out_hidden_fields() => Assert.Equal("""
        {
          "_t": "com.bcv.qx.entity.PlayerState.ExpansionPlayerState",
          "is_static": 0,
          "pos_x": 0,
          "pos_y": 0,
          "rotation": 0,
          "data_id": "p1",
          "id": 0,
          "timer": 0
        }
        """, JsonUtils.SerializeJson(new ExpansionPlayerState().setDataId("p1")));

    [Fact]
    public void Completes_a_loaded_save_except_for_entries_of_lists()
    {
        var save = JsonUtils.DeserializeJson<AllPlayerState>("""
            {
              "private_state": { "settings": { "language": null, "music": 0.5 }, "marketplace": null, "currencies": null },
              "public_state": { "farm_orders": [null, { "currency_reward": null, "character": null }] }
            }
            """).Complete();

        // Completion works field by field: the null language gets its default, while the saved 0.5
        // for music stays.
        Assert.Equal(new SettingsPlayerState().setMusic(0.5f).ToString(), save.getPrivateState().getSettings().ToString());
        Assert.Equal(new MarketplacePlayerState().ToString(), save.getPrivateState().getMarketplace().ToString());
        // Without game data there are no currencies to add, so the null list becomes an empty one.
        Assert.Empty(save.getPrivateState().getCurrencies());
        // Completion stops at lists: a null entry stays null, and so do the null fields inside an
        // entry that exists.
        Assert.Null(save.getPublicState().getFarmOrders()[0]);
        Assert.Null(save.getPublicState().getFarmOrders()[1]!.getCurrencyReward());
        Assert.Null(save.getPublicState().getFarmOrders()[1]!.getCharacter());
    }

    /// <summary>
    /// Gaps are found by position, not by id. In the second case id 7 holds position 1, so no
    /// balance for currency 1 is added; the null at position 2 becomes currency 2, and currency 3
    /// is appended. An entry without an id reads as id 0, and surplus entries such as id 9 are
    /// kept.
    /// </summary>
    [Theory]
    [InlineData("""[{"amount":10}]""", "0:10, 1:0, 2:0, 3:0")]
    [InlineData("""[{"amount":10},{"id":7,"amount":5},null]""", "0:10, 7:5, 2:0, 3:0")]
    [InlineData("""[{},{"id":1},{"id":2},{"id":3},{"id":9}]""", "0:0, 1:0, 2:0, 3:0, 9:0")]
    [InlineData("null", "0:0, 1:0, 2:0, 3:0")]
    public void Adds_a_balance_for_each_missing_currency(string saved, string balances)
    {
        var data = new AllGameData().setCurrencies([.. Enumerable.Range(0, 4).Select(id => new CurrencyGameData().setId(id))]);
        var save = JsonUtils.DeserializeJson<AllPlayerState>($$"""{"private_state": {"currencies": {{saved}} } }""").Complete(data);
        Assert.Equal(balances, string.Join(", ", save.getPrivateState().getCurrencies().Select(c => $"{c.getId()}:{c.getAmount()}")));
    }

    [Fact]
    public void Finds_the_first_record_with_a_key()
    {
        // The null in front shows that the search skips empty entries, and the two records with
        // key 4 show that the earlier one wins.
        var save = new PublicStatePlayerState().setFarmOrders([null, new FarmOrderPlayerState().setUniqueId(4).setCharacter("first"),
            new FarmOrderPlayerState().setUniqueId(4)]);
        Assert.Equal("first", save.getOneOfFarmOrders(4)!.getCharacter());
        Assert.Null(save.getOneOfFarmOrders(1));

        var data = new AllGameData();
        // A null key is harmless while the list is empty, because there is nothing to compare it
        // with. Once an item is present, the same call throws.
        Assert.Null(data.getOneOfItems(null!));
        data.addElementToItems(new GameItemGameData().setId("Milk"));
        Assert.Null(data.getOneOfItems("milk"));
        Assert.Throws<NullReferenceException>(() => data.getOneOfItems(null!));
        // The list has one item, so index 1 is the first one out of range.
        Assert.Throws<ArgumentOutOfRangeException>(() => data.removeElementFromItems(1));
    }
}
