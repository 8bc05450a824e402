namespace Model;

/// <summary>What is done to whole trees of records.</summary>
public static class RecordTools
{
    /// <summary>A deep copy.</summary>
    public static T Copy<T>(T record) where T : class, IRecord => (T)new Copying().Copy(record);

    /// <summary>Gives every missing text, list and record of a loaded save its fresh value. Lists are not walked into.</summary>
    public static void Complete(IRecord root)
    {
        for (var i = 0; i < root.Kind.Fields.Count; i++)
            root.Visit(i, Completing.Instance);
    }

    /// <summary>Takes a field's value from one record at its first visit, and gives it to the other at the second.</summary>
    sealed class Copying : Visitor
    {
        object? held;
        double real;
        long whole;
        bool giving;

        public IRecord Copy(IRecord from)
        {
            var made = from.Kind.New();
            for (var i = 0; i < from.Kind.Fields.Count; i++)
            {
                giving = false;
                from.Visit(i, this);
                giving = true;
                made.Visit(i, this);
            }
            return made;
        }

        public override void Value(ref string value) => Reference(ref value, text => text);
        public override void Value(ref int value) { if (giving) value = (int)whole; else whole = value; }
        public override void Value(ref long value) { if (giving) value = whole; else whole = value; }
        public override void Value(ref bool value) { if (giving) value = whole != 0; else whole = value ? 1 : 0; }
        public override void Value(ref float value) { if (giving) value = (float)real; else real = value; }
        public override void Value(ref double value) { if (giving) value = real; else real = value; }
        public override void Values<T>(ref List<T> values) => Reference(ref values, list => [.. list]);
        public override void Record<T>(ref T record, RecordType declared) => Reference(ref record, one => (T)Copy(one));

        public override void Records<T>(ref List<T> records, RecordType declared) =>
            Reference(ref records, list => list.ConvertAll(one => one is null ? null! : (T)Copy(one)));

        void Reference<T>(ref T value, Func<T, T> copy) where T : class
        {
            if (giving)
                value = (T)held!;
            else
                held = value is null ? null : copy(value);
        }
    }

    sealed class Completing : Visitor
    {
        public static readonly Completing Instance = new();

        public override void Value(ref string value) => value ??= "";
        public override void Value(ref int value) { }
        public override void Value(ref long value) { }
        public override void Value(ref bool value) { }
        public override void Value(ref float value) { }
        public override void Value(ref double value) { }
        public override void Values<T>(ref List<T> values) => values ??= [];
        public override void Records<T>(ref List<T> records, RecordType declared) => records ??= [];

        public override void Record<T>(ref T record, RecordType declared)
        {
            if (record is null)
                record = (T)declared.New();
            else
                Complete(record);
        }
    }
}
