/*
 * Pins the exact text that ToString gives for a record in the log. Each row of Texts pairs a
 * record with its expected text, and the single test compares the two after adding the line break
 * and indentation that begin every text. The rows cover empty records, constructors, nested
 * records, lists, null entries and secrets.
 */
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;

namespace Model.Tests;

public class LogTextTests
{
    /// <summary>
    /// Shared by several rows and standing twice in one list, so no test may change it.
    /// </summary>
    static readonly ItemCountDto carton = new ItemCountDto().setAmount(2).setItemId("milk");

    /// <summary>
    /// Fields follow the order of the record, not of the constructor: the port is passed first but
    /// stands behind the name. A null entry leaves an empty place between two commas, an access
    /// token is written as ***, and a line break inside a value is followed by the indentation of
    /// its field. A nested game data record takes one line, while a nested Dto record is spread
    /// over several.
    /// </summary>
    public static TheoryData<IRecord, string> Texts => new()
    {
        { new AuthSignupRequestDto(), "object(AuthSignupRequestDto){\n  }" },
        { carton, "object(ItemCountDto){\n    amount :     2\n    item_id :     milk\n  }" },
        { new AddCurrencyAmountRequestDto().setSessionDelta(-1500).setAmount(10).setCurrencyId(1),
            "object(AddCurrencyAmountRequestDto){\n    session_delta :     -1500\n    amount :     10\n    currency_id :     1\n  }" },
        { new ErrorDto(404), "object(ErrorDto){\n    code :     404\n    message :     \n  }" },
        { new SessionServerInfoDto(80, "here", 0.5, "3"),
            "object(SessionServerInfoDto){\n    active :     True\n    address :     here\n    load :     0.5\n    name :     \n"
                + "    port :     80\n    version :     3\n  }" },
        { new SessionVersionState("1", "2", "3", "4", "5"),
            "object(SessionVersionState){\n    controllers :     5\n    gd :     1\n    general :     \n"
                + "    handlers :     4\n    ps :     2\n    sd :     3\n  }" },
        {
            new BarnAnalyticsUpgradeBarnRequestDto().setBoughtItems([carton, null!, carton]),
            "object(BarnAnalyticsUpgradeBarnRequestDto){\n    bought_items :     \n      object(ItemCountDto){\n        amount :     2\n"
                + "        item_id :     milk\n      },,\n"
            + "      object(ItemCountDto){\n        amount :     2\n        item_id :     milk\n      }\n    cash_spent :     0\n"
            + "    date :     0\n    upgade_num :     0\n"
            + "    user_info :     \n      object(UserInfoDto){\n        exp_group :     0\n        game_ver :     \n        id :     \n"
            + "        level :     0\n      }\n  }"
        },
        { new BuyItemsRequestDto().setRequiredItems([new RequiredItemGameData()]),
            "object(BuyItemsRequestDto){\n    session_delta :     0\n    buy_item_type :     0\n"
                + "    required_items :     object(RequiredItemGameData){amount:0,item_id:,}\n  }" },
        { new AccessDto().setAccessToken("hush").setId("a\nb"),
            "object(AccessDto){\n    access_token :     ***\n    id :     a\n    b\n  }" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void Writes_a_record_for_the_log(IRecord record, string text) => Assert.Equal("\n  " + text, record.ToString());
}
