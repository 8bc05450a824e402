namespace Model;

/// <summary>Which text and which list operations a record has.</summary>
public enum Dialect { GameData, PlayerState, Protocol, Tuning }

/// <summary>A record made from a schema line. Everything done to records in general goes through its two members.</summary>
public interface IRecord
{
    RecordType Kind { get; }

    /// <summary>Hands one field, by its index in <see cref="RecordType.Fields"/>, to the visitor, who may read and write it.</summary>
    void Visit(int field, Visitor visitor);
}

/// <summary>One operation over all kinds of fields. Any text, list or record may be null.</summary>
public abstract class Visitor
{
    public abstract void Value(ref string value);
    public abstract void Value(ref int value);
    public abstract void Value(ref long value);
    public abstract void Value(ref bool value);
    public abstract void Value(ref float value);
    public abstract void Value(ref double value);

    /// <summary>A list of texts or numbers.</summary>
    public abstract void Values<T>(ref List<T> values);

    public abstract void Record<T>(ref T record, RecordType declared) where T : class, IRecord;
    public abstract void Records<T>(ref List<T> records, RecordType declared) where T : class, IRecord;
}
