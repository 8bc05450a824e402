using System.Text.Json.Nodes;

namespace Client.Tests.DamagedSaves;

/// <summary>Any value in a save may have been changed by somebody.</summary>
public class DamagedSaveTests : GameplayTest
{
    /// <summary>How many changed saves are tried for each zoo. The complete build sets a higher number.</summary>
    static readonly int changesPerZoo = GetTestSize("DAMAGES", 12);

    static readonly GameScenes[] screens =
    [
        GameScenes.Barn, GameScenes.Order_Center, GameScenes.Animal_Rescue_Center, GameScenes.Marketplace, GameScenes.Merge_Menu,
        GameScenes.Animator_Menu, GameScenes.Quests, GameScenes.Milestones_Menu, GameScenes.Lvl_Info, GameScenes.Build_Menu,
        GameScenes.Social_Menu, GameScenes.Settings,
    ];

    /// <summary>As for every player: a changed save must not be taken for that of a new one.</summary>
    protected override bool Guided => true;

    /// <summary>Changes one value. The game opens with this save or the one before it, and no error occurs while it is played.</summary>
    [Theory]
    [InlineData("level8")]
    [InlineData("level22")]
    [InlineData("1C")]
    public void A_zoo_opens_whatever_value_was_changed(string zoo)
    {
        var (random, errors) = (new Random(zoo.Length), new List<string>());
        for (var i = 0; i < changesPerZoo; i++)
        {
            var save = JsonNode.Parse(ReadPackagedFile($"Session/{zoo}"))!;
            var change = ChangeOneValue(save, random);
            errors.AddRange(Play(zoo, save, random).Select(error => $"{change}: {error}"));
        }
        Assert.True(errors.Count == 0, string.Join('\n', errors));
    }

    /// <summary>Replaces every value at a path by an impossible one. The game must still use this save.</summary>
    [Theory]
    [InlineData("cur_upgrade", "-1"), InlineData("current_milestone", "-1"), InlineData("care_queue_pos", "-1")]
    [InlineData("merge_queue_pos", "-1"), InlineData("current_stage", "-1"), InlineData("current_level", "-1")]
    [InlineData("care_queue_pos", "99"), InlineData("merge_queue_pos", "99"), InlineData("current_stage", "99")]
    [InlineData("amount", "2147483647"), InlineData("amount", "-5"), InlineData("timer", "9223372036854775807")]
    [InlineData("character_id", "null"), InlineData("character_id", "\"x\""), InlineData("text_id", "null")]
    [InlineData("current_tasks/id", "null"), InlineData("friends_list/id", "null")]
    [InlineData("farm_animals/data_id", "\"lion1\""), InlineData("zoo_animals/data_id", "\"cow_1\"")]
    [InlineData("zoo_name", "\"\""), InlineData("player_profile", "null")]
    [InlineData("a hole in each list", "null")]
    public void Impossible_values_do_not_discard_the_save(string path, string json)
    {
        var save = JsonNode.Parse(ReadPackagedFile("Session/level22"))!;
        Assert.NotEqual(0, ReplaceValues(save, path.Split('/'), json));
        Assert.Empty(Play("level13", save, new(1)));
        Assert.Empty(Directory.GetFiles(Folder, "*~bad*"));
    }

    /// <summary>Opens the save, the main screens and one building of each kind, and presses a random button in each.</summary>
    /// <returns>The errors that occurred.</returns>
    List<string> Play(string previousZoo, JsonNode save, Random random)
    {
        Restart(() =>
        {
            foreach (var file in Directory.GetFiles(Folder, "playerState*")) File.Delete(file);
            File.WriteAllText(Path.Combine(Folder, "playerState.json"), save.ToJsonString());
            File.WriteAllText(Path.Combine(Folder, "playerState.json~old"), ReadPackagedFile($"Session/{previousZoo}"));
        });
        Errors.Clear();
        if (LocalDataSaver.Damage != null) ConfirmPopup();
        if (!GameStatus.IsReady) return ["It does not open."];
        Hand.Wait(2);
        foreach (var screen in screens) UseScreen(() => FabricUIController.LoadUI(screen));
        foreach (var building in BuildingsController.I.Buildings.DistinctBy(building => building.GetType()).ToList())
            UseScreen(() => StatesController.I.state!.Activate(building));
        var errors = Errors.ToList();
        Errors.Clear();
        return errors;

        void UseScreen(Action open)
        {
            open();
            Hand.Wait(0.5f);
            var buttons = Ui.Root.GetAllInChildren<Button>().FindAll(button => Finger.IsReachable(button.Node));
            if (buttons.Count > 0) Hand.Press(buttons[random.Next(buttons.Count)]);
            FabricUIController.CloseAll();
            Hand.Wait(0.5f);
        }
    }

    /// <summary>Replaces all values whose path ends like this.</summary>
    /// <returns>How many there were.</returns>
    static int ReplaceValues(JsonNode? node, ReadOnlySpan<string> path, string json)
    {
        var count = 0;
        if (node is JsonArray list)
        {
            foreach (var item in list) count += ReplaceValues(item, path, json);
            if (path[0] != "a hole in each list") return count;
            list.Insert(0, null);
            return count + 1;
        }
        if (node is not JsonObject record) return 0;
        foreach (var (name, value) in record.ToList())
            if (name != path[0]) count += ReplaceValues(value, path, json);
            else if (path.Length > 1) count += ReplaceValues(value, path[1..], json);
            else
            {
                record[name] = JsonNode.Parse(json);
                count++;
            }
        return count;
    }

    /// <summary>Gives a random value of the save another content.</summary>
    /// <returns>The path of the value and its new content, for messages.</returns>
    static string ChangeOneValue(JsonNode save, Random random)
    {
        var values = new List<JsonNode>();
        Collect(save);
        var (value, choice) = (values[random.Next(values.Count)], random.Next(5));
        var path = value.GetPath();
        JsonNode? newValue = value switch
        {
            JsonArray list when list.Count > 0 && choice > 1 => new JsonArray([.. list.Append(list[0]).Select(item => item?.DeepClone())]),
            JsonArray => new JsonArray(),
            JsonObject => null,
            _ when value.GetValueKind() == System.Text.Json.JsonValueKind.Number =>
                ((long[])[0, -1, 99, int.MaxValue, int.MinValue])[choice],
            _ when value.GetValueKind() == System.Text.Json.JsonValueKind.String =>
                ((string[])["", "x", "lion", new('W', 9999), "\n"])[choice],
            _ => null,
        };
        value.ReplaceWith(newValue);
        var newText = newValue?.ToJsonString() ?? "null";
        return $"{path} = {newText[..Math.Min(newText.Length, 60)]}";

        void Collect(JsonNode node)
        {
            if (node.Parent != null) values.Add(node);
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
