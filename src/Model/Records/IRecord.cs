namespace Records;

/// <summary>The four families of records. They share accessors and JSON, and differ in text and list operations.</summary>
public enum Dialect { GameData, PlayerState, Protocol, Tuning }

/// <summary>A record made from a schema line. Everything that is done to records in general goes through these members.</summary>
public interface IRecord
{
    RecordType Kind { get; }

    /// <summary>Hands one field, by its index in <see cref="RecordType.Fields"/>, to the visitor, who may read and replace it.</summary>
    void Visit(int field, Visitor visitor);

    /// <summary>Another record that shares this one's lists and nested records.</summary>
    IRecord ShallowCopy();
}

/// <summary>One operation over every kind of field. Texts, lists and records may be null.</summary>
public abstract class Visitor
{
    public virtual void Value(ref string? value) { }
    public virtual void Value(ref int value) { }
    public virtual void Value(ref long value) { }
    public virtual void Value(ref bool value) { }
    public virtual void Value(ref float value) { }
    public virtual void Value(ref double value) { }

    /// <summary>A list of texts or numbers.</summary>
    public abstract void Values<T>(ref List<T>? values);

    public abstract void Record<T>(ref T? record, RecordType declared) where T : class, IRecord;
    public abstract void Records<T>(ref List<T?>? records, RecordType declared) where T : class, IRecord;

    /// <summary>What the schema says of the field that is visited. Whoever goes deeper reads it before.</summary>
    protected RecordField Field { get; private set; } = null!;

    protected void VisitAll(IRecord record)
    {
        for (var i = 0; i < record.Kind.Fields.Length; i++)
        {
            Field = record.Kind.Fields[i];
            record.Visit(i, this);
        }
    }
}
