/*
 * Builds a batch holding one road command and checks its two written forms: the JSON, which must
 * carry the command and its offset, and the log text, which must leave them out.
 */
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;

namespace Model.Tests;

public class BatchTests
{
    [Fact]
    public void A_batch_contains_its_commands_in_JSON_but_not_in_logs()
    {
        var road = new BatchedDtoItem<BuildRoadRequestDto>(new BuildRoadRequestDto().setPosX(4), 30);
        var batch = new BatchedDto<BuildRoadRequestDto>([road], 50);
        batch.setSessionDelta(7);

        Assert.Equal("""
            {
              "_t": "com.bcv.sdk.dto.BatchedDto",
              "session_delta": 7,
              "commands": [
                {
                  "_t": "com.bcv.sdk.dto.BatchedDtoItem",
                  "dto": {
                    "_t": "com.bcv.qx.entity.Dto.BuildRoadRequestDto",
                    "pos_x": 4,
                    "pos_y": 0,
                    "type_id": 0
                  },
                  "offset": 30
                }
              ],
              "final_offset": 50
            }
            """, JsonUtils.SerializeJson(batch));
        // The log text shows only the session delta, so neither the road position nor the final
        // offset 50 appears in it.
        Assert.Equal("\n  object(GameplayDto){\n    session_delta :     7\n  }", batch.ToString());
        // An item created without a command writes nothing before the comma, then offset 0.
        Assert.Equal("{,0}", new BatchedDtoItem<BuildRoadRequestDto>().toString());
    }
}
