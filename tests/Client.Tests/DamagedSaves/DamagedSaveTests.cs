using System.Text.Json.Nodes;

namespace Client.Tests.DamagedSaves;

/// <summary>Somebody has changed a save, anywhere.</summary>
public class DamagedSaveTests : PlayedDay
{
    /// <summary>For each zoo. The whole build asks for more.</summary>
    static readonly int spoils = Asked("SPOILS", 12);

    static readonly GameScenes[] screens =
    [
        GameScenes.Barn, GameScenes.Order_Center, GameScenes.Animal_Rescue_Center, GameScenes.Marketplace, GameScenes.Merge_Menu,
        GameScenes.Animator_Menu, GameScenes.Quests, GameScenes.Milestones_Menu, GameScenes.Lvl_Info, GameScenes.Build_Menu,
        GameScenes.Social_Menu, GameScenes.Settings,
    ];

    /// <summary>One value. The game opens with it, or with the save before it, and nothing breaks off while it is played.</summary>
    [Theory]
    [InlineData("level8")]
    [InlineData("level22")]
    [InlineData("1C")]
    public void A_zoo_always_opens(string zoo)
    {
        var (chance, faults) = (new Random(zoo.Length), new List<string>());
        for (var i = 0; i < spoils; i++)
        {
            var save = JsonNode.Parse(Assets.Load($"Session/{zoo}")!)!;
            var spoilt = Spoil(save, chance);
            faults.AddRange(Play(zoo, save, chance).Select(fault => $"{spoilt}: {fault}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What somebody writes wherever a save says this. The latest save goes on.</summary>
    [Theory]
    [InlineData("cur_upgrade", "-1"), InlineData("current_milestone", "-1"), InlineData("care_queue_pos", "-1")]
    [InlineData("merge_queue_pos", "-1"), InlineData("current_stage", "-1"), InlineData("current_level", "-1")]
    [InlineData("care_queue_pos", "99"), InlineData("merge_queue_pos", "99"), InlineData("current_stage", "99")]
    [InlineData("amount", "2147483647"), InlineData("amount", "-5"), InlineData("timer", "9223372036854775807")]
    [InlineData("character_id", "null"), InlineData("character_id", "\"x\""), InlineData("text_id", "null")]
    [InlineData("current_tasks/id", "null"), InlineData("friends_list/id", "null")]
    [InlineData("farm_animals/data_id", "\"lion1\""), InlineData("zoo_animals/data_id", "\"cow_1\"")]
    [InlineData("a hole in each list", "null")]
    public void A_zoo_goes_on_with_what_nobody_can_mean(string where, string what)
    {
        var save = JsonNode.Parse(Assets.Load("Session/level22")!)!;
        Assert.NotEqual(0, Write(save, where.Split('/'), what));
        Assert.Empty(Play("level13", save, new(1)));
        Assert.Empty(Directory.GetFiles(Folder, "*~bad*"));
    }

    /// <summary>Opens the save, the main screens and some houses, and does in each what comes to mind.</summary>
    /// <returns>What went wrong.</returns>
    List<string> Play(string before, JsonNode save, Random chance)
    {
        Restart(() =>
        {
            foreach (var left in Directory.GetFiles(Folder, "playerState*")) File.Delete(left);
            File.WriteAllText(Path.Combine(Folder, "playerState.json"), save.ToJsonString());
            File.WriteAllText(Path.Combine(Folder, "playerState.json~old"), Assets.Load($"Session/{before}")!);
        });
        Errors.Clear();
        if (LocalDataSaver.Damage != null) GoOn();
        if (!GameStatus.IsReady) return ["It does not open."];
        Hand.Wait(2);
        foreach (var screen in screens) Use(() => FabricUIController.LoadUI(screen));
        foreach (var house in BuildingsController.I.Buildings.DistinctBy(house => house.GetType()).ToList())
            Use(() => StatesController.I.state!.Activate(house));
        var faults = Errors.ToList();
        Errors.Clear();
        return faults;

        void Use(Action open)
        {
            open();
            Hand.Wait(0.5f);
            var buttons = Ui.Root.GetAllInChildren<Button>().FindAll(button => Finger.IsFree(button.Node));
            if (buttons.Count > 0) Hand.Press(buttons[chance.Next(buttons.Count)]);
            FabricUIController.LeaveAll();
            Hand.Wait(0.5f);
        }
    }

    /// <summary>Changes all values at the end of such ways.</summary>
    static int Write(JsonNode? node, ReadOnlySpan<string> way, string what)
    {
        var written = 0;
        if (node is JsonArray list)
        {
            foreach (var item in list) written += Write(item, way, what);
            if (way[0] != "a hole in each list") return written;
            list.Insert(0, null);
            return written + 1;
        }
        if (node is not JsonObject record) return 0;
        foreach (var (name, value) in record.ToList())
            if (name != way[0]) written += Write(value, way, what);
            else if (way.Length > 1) written += Write(value, way[1..], what);
            else
            {
                record[name] = JsonNode.Parse(what);
                written++;
            }
        return written;
    }

    static string Spoil(JsonNode save, Random chance)
    {
        var all = new List<JsonNode>();
        Collect(save);
        var (value, other) = (all[chance.Next(all.Count)], chance.Next(5));
        var place = value.GetPath();
        JsonNode? next = value switch
        {
            JsonArray list when list.Count > 0 && other > 1 => new JsonArray([.. list.Append(list[0]).Select(item => item?.DeepClone())]),
            JsonArray => new JsonArray(),
            JsonObject => null,
            _ when value.GetValueKind() == System.Text.Json.JsonValueKind.Number =>
                ((long[])[0, -1, 99, int.MaxValue, int.MinValue])[other],
            _ when value.GetValueKind() == System.Text.Json.JsonValueKind.String =>
                ((string[])["", "x", "lion", new('W', 9999), "\n"])[other],
            _ => null,
        };
        value.ReplaceWith(next);
        var told = next?.ToJsonString() ?? "null";
        return $"{place} = {told[..Math.Min(told.Length, 60)]}";

        void Collect(JsonNode node)
        {
            if (node.Parent != null) all.Add(node);
            foreach (var part in node switch
            {
                JsonObject record => record.Where(member => member.Key != "_t").Select(member => member.Value),
                JsonArray list => list,
                _ => [],
            })
                if (part != null) Collect(part);
        }
    }
}
