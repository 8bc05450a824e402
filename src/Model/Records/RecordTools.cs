namespace Records;

/// <summary>Operations for all records.</summary>
public static class RecordTools
{
    static readonly Copier SharedCopier = new();
    static readonly Filler SharedFiller = new();

    /// <summary>Copies a record and everything in it.</summary>
    public static T Copy<T>(this T record) where T : class, IRecord => SharedCopier.CopyRecord(record);

    /// <summary>
    /// Replaces null in texts, lists and records of a loaded save with default values, at any depth, and returns the same record. Entries
    /// of lists stay as they are, because null there can mean an empty slot.
    /// </summary>
    public static T Complete<T>(this T record) where T : class, IRecord
    {
        SharedFiller.Fill(record);
        return record;
    }

    /// <summary>Creates an empty record for the save that belongs to a record of the game data. Null when there is no such class.</summary>
    public static IRecord? CreatePlayerState(this IRecord data) => data.Kind.StatePartner?.New();

    /// <summary>Replaces the lists and nested records of a copy by copies of their own.</summary>
    sealed class Copier : FieldVisitor
    {
        public T CopyRecord<T>(T record) where T : class, IRecord
        {
            var copy = (T)record.ShallowCopy();
            VisitAll(copy);
            return copy;
        }

        public override void VisitValues<T>(ref List<T>? values) => values = values == null ? null : [.. values];

        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class =>
            record = record == null ? null : CopyRecord(record);

        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class =>
            records = records?.ConvertAll(record => record == null ? null : CopyRecord(record));
    }

    /// <summary>Replaces null in a record and its nested records by default values.</summary>
    sealed class Filler : FieldVisitor
    {
        public void Fill(IRecord record) => VisitAll(record);

        public override void VisitValue(ref string? value) => value ??= "";

        public override void VisitValues<T>(ref List<T>? values) => values ??= [];

        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class =>
            Fill(record ??= (T)declared.New());

        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class => records ??= [];
    }
}
