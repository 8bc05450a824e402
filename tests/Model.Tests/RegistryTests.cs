/*
 * Runs every record class of the registry through writing, reading and copying, and checks that
 * nothing is lost. Filler, a visitor of fields, first gives each record values that differ from
 * the defaults, so that a field skipped on the way shows up as a difference in the JSON. Two
 * further tests check that a copy is independent of its source and which game data classes create
 * a save record.
 */
namespace Model.Tests;

public class RegistryTests
{
    [Fact]
    public void Every_record_stays_equal_when_written_read_and_copied()
    {
        foreach (var kind in Registry.All)
        {
            // A new Filler for each class restarts the count, so the values don't depend on the
            // order of the registry.
            var record = new Filler().Fill(kind.New(), 0);
            var json = JsonUtils.SerializeJson(record);
            // Reading as IRecord makes the class name in the JSON decide the class, which the
            // check of the kind below relies on.
            var read = JsonUtils.DeserializeJson<IRecord>(json);

            Assert.Same(kind, read.Kind);
            Assert.Equal(json, JsonUtils.SerializeJson(read));
            Assert.Equal(json, JsonUtils.SerializeJson(record.Copy()));
            Assert.Equal(record.ToString(), read.ToString());
            // Comparing the two JSON texts can't reveal a field that is missing from both, so each
            // name is looked for as well.
            Assert.All(kind.Fields, f => Assert.Contains($"\"{f.Name}\": ", json));
        }
    }

    [Fact]
    public void A_copy_shares_no_data_with_the_original()
    {
        var save = new AllPlayerState();
        save.getPublicState().addElementToBuildings(new HabitatPlayerState().setId(1).setAnimals([1]));
        save.getPublicState().addElementToFarmOrders(null);
        var before = JsonUtils.SerializeJson(save);

        var copy = save.Copy();
        Assert.Equal(before, JsonUtils.SerializeJson(copy));
        // The list is declared for buildings in general, so the copy must keep the derived class
        // of its entries. The changes reach a building, a list inside it, a nested record and a
        // whole list, each of which would alter the source if it were shared.
        Assert.IsType<HabitatPlayerState>(copy.getPublicState().getOneOfBuildings(1)).setTimer(5).addElementToAnimals(2);
        copy.getPublicState().getPlayerProfile().setZooName("Other");
        copy.getPublicState().getFarmOrders().Clear();
        Assert.Equal(before, JsonUtils.SerializeJson(save));
    }

    [Fact]
    public void Game_data_records_create_their_save_records()
    {
        Assert.IsType<HabitatPlayerState>(new HabitatGameData().CreatePlayerState());
        // Null is the answer for game data without a save record, and also for a record that is
        // itself part of a save.
        Assert.Null(new PriceGameData().CreatePlayerState());
        Assert.Null(new InitialZooTuningGameData().CreatePlayerState());
        Assert.Null(new HabitatPlayerState().CreatePlayerState());
    }

    /// <summary>
    /// Gives each field a different value. Lists get two entries, and lists of records get one. A field that a derived class hides keeps
    /// its default value, because it is not written as JSON.
    /// </summary>
    sealed class Filler : FieldVisitor
    {
        /// <summary>How many values have been given. Each one is made from this number.</summary>
        int count;

        /// <summary>How many records are around the one that is filled. Deep ones get empty lists.</summary>
        int depth;

        public IRecord Fill(IRecord record, int level)
        {
            depth = level;
            var fields = record.Kind.Fields;
            for (var i = 0; i < fields.Length; i++)
            {
                // Filling a nested record leaves its own level in the shared depth, so it is set
                // again before each field.
                depth = level;
                if (!fields.Skip(i + 1).Any(later => later.Name == fields[i].Name))
                    record.Visit(i, this);
            }
            return record;
        }

        /// <summary>
        /// Quotes, a backslash, an angle bracket, a Cyrillic letter and a line break have to
        /// survive escaping in the JSON.
        /// </summary>
        public override void VisitValue(ref string? value) => value = $"\"\\<ы{++count}>\n";
        public override void VisitValue(ref int value) => value = -++count;
        /// <summary>
        /// Values this close to the maximum would lose digits if they passed through a double.
        /// </summary>
        public override void VisitValue(ref long value) => value = long.MaxValue - ++count;
        public override void VisitValue(ref bool value) => value = !value;
        /// <summary>
        /// Most thirds have no exact binary form, so the written digits must suffice to restore the
        /// same number.
        /// </summary>
        public override void VisitValue(ref float value) => value = ++count / 3f;
        public override void VisitValue(ref double value) => value = ++count / 7d;

        /// <summary>
        /// The remainder stays below 200, so the conversion fits even a list of bytes.
        /// </summary>
        public override void VisitValues<T>(ref List<T>? values) =>
            values = [.. new[] { 1, 2 }.Select(_ => (T)Convert.ChangeType(++count % 200, typeof(T)))];

        /// <summary>
        /// Fills the nested record in place, so a new record must already hold one; a null would
        /// throw.
        /// </summary>
        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => Fill(record!, depth + 1);

        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class
        {
            // Ends the recursion for records whose lists lead back to their own class: levels 0 to
            // 4 get an entry, level 5 keeps its empty list.
            if (depth < 5)
                records!.Add((T)Fill(declared.New(), depth + 1));
        }
    }
}
