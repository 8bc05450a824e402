using com.bcv.qx.entity.PlayerState;
using Records;

namespace Bench;

/// <summary>Measures how long the save of a large zoo takes to be written as text and read again. Both happen on the main thread.</summary>
sealed class Saves : Measurement
{
    public override IEnumerable<MeasuredValue> Measure()
    {
        var save = Fixtures.GrownZoo.Save();
        var text = Fixtures.GrownZoo.SaveText;
        return
        [
            new($"a save of {text.Length / 1024} KiB made as text", MeasureTime(() => JsonUtils.SerializeJson(save)), "ms", 15),
            new("read", MeasureTime(() => JsonUtils.DeserializeJson<AllPlayerState>(text)), "ms", 30),
            new("the configuration's canonical text and hash", MeasureTime(() => CanonicalText.Hash(Fixtures.GrownZoo.Data)), "ms", 30),
        ];
    }
}
