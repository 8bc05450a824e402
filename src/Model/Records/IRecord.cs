namespace Records;

/// <summary>The four families of records. They have the same accessors and JSON, but different texts and list methods.</summary>
public enum Dialect { GameData, PlayerState, Protocol, Tuning }

/// <summary>A record that the build generates from a line of a schema. All general operations on records use these members.</summary>
public interface IRecord
{
    /// <summary>The record's class, with its fields.</summary>
    RecordType Kind { get; }

    /// <summary>Passes one field to the visitor, which may read and replace its value.</summary>
    /// <param name="field">The field's index in <see cref="RecordType.Fields"/>.</param>
    void Visit(int field, FieldVisitor visitor);

    /// <summary>A copy that shares the lists and nested records of this record.</summary>
    IRecord ShallowCopy();
}

/// <summary>
/// An operation that can be applied to every kind of field. Each method visits one kind, and may replace the value. Texts, lists and
/// records may be null.
/// </summary>
public abstract class FieldVisitor
{
    public virtual void VisitValue(ref string? value) { }
    public virtual void VisitValue(ref int value) { }
    public virtual void VisitValue(ref long value) { }
    public virtual void VisitValue(ref bool value) { }
    public virtual void VisitValue(ref float value) { }
    public virtual void VisitValue(ref double value) { }

    /// <summary>Visits a list of texts or numbers.</summary>
    public abstract void VisitValues<T>(ref List<T>? values);

    /// <summary>Visits a nested record. Its own fields are only visited if the visitor does that here.</summary>
    /// <param name="declared">The class that the schema gives for the field. The record itself may be of a derived class.</param>
    public abstract void VisitRecord<T>(ref T? record, RecordType declared) where T : class, IRecord;
    /// <summary>Visits a list of records. Their fields are only visited if the visitor does that here.</summary>
    public abstract void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class, IRecord;

    /// <summary>The schema's information about the visited field. It changes when a nested record is visited, so read it before.</summary>
    protected RecordField Field { get; private set; } = null!;

    /// <summary>Passes all fields of a record to this visitor, one after the other.</summary>
    protected void VisitAll(IRecord record)
    {
        for (var i = 0; i < record.Kind.Fields.Length; i++)
        {
            Field = record.Kind.Fields[i];
            record.Visit(i, this);
        }
    }
}
