using Records;

namespace com.bcv.qx.entity.PlayerState;

/// <summary>
/// Limits a save to valid values, whoever wrote it: no negative numbers (unless the schema allows them), none that could overflow when
/// rules add to them, and no null in lists.
/// </summary>
sealed class SaveSanitizer : FieldVisitor
{
    /// <summary>More than anybody has of anything except money. Twenty such numbers can be added without an overflow.</summary>
    const int MaxNumber = 100_000_000;

    /// <summary>A timestamp in milliseconds, more than a thousand years from now.</summary>
    const long MaxTimestamp = 100_000_000_000_000;

    /// <summary>How many list entries have been removed until now.</summary>
    int removedCount;

    /// <summary>The largest whole number that is allowed in the visited record.</summary>
    int currentMax = MaxNumber;

    /// <summary>Limits all values in the save, and replaces missing texts, lists and records by empty ones.</summary>
    /// <returns>How many invalid list entries were removed.</returns>
    public static int Sanitize(IRecord save)
    {
        var sanitizer = new SaveSanitizer();
        sanitizer.VisitAll(save);
        return sanitizer.removedCount;
    }

    public override void VisitValue(ref string? value) => value ??= "";
    public override void VisitValue(ref int value) => value = Math.Clamp(value, Field.IsSigned ? -MaxNumber : 0, currentMax);
    public override void VisitValue(ref long value) => value = Math.Clamp(value, Field.IsSigned ? -MaxTimestamp : 0, MaxTimestamp);
    public override void VisitValue(ref double value) => value = Math.Clamp(value, 0, MaxNumber);

    public override void VisitValues<T>(ref List<T>? values)
    {
        values ??= [];
        removedCount += values.RemoveAll(value => value is null or < 0);
    }

    public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => VisitAll(record ??= (T)declared.New());

    public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class
    {
        records ??= [];
        if (!Field.HasNullableElements) removedCount += records.RemoveAll(record => record == null);
        foreach (var record in records)
        {
            // Money may be larger, because the rules that add money prevent an overflow.
            currentMax = record is CurrencyPlayerState ? int.MaxValue : MaxNumber;
            if (record != null) VisitAll(record);
        }
        currentMax = MaxNumber;
    }
}
