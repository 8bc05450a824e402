using com.bcv.sdk.dto.generated;
using Records;

namespace com.bcv.sdk.dto;

/// <summary>
/// Commands of the same kind that one drag of the player caused, such as a row of roads. They are sent together. Batches are never read, so
/// they are not in the <see cref="Registry"/>.
/// </summary>
public class BatchedDto<T>(List<BatchedDtoItem<T>> commands, long final_offset) : GameplayDto, IRecord where T : class, IRecord
{
    /// <summary>Describes this class, as the build does for records from a schema.</summary>
    static readonly RecordType BatchType = new("com.bcv.sdk.dto", "BatchedDto", Dialect.Protocol, GameplayDto.Kind,
        static () => new BatchedDto<T>(), [new("commands"), new("final_offset")]);

    public List<BatchedDtoItem<T>> commands = commands;

    /// <summary>Milliseconds from the first command to the end of the batch.</summary>
    public long final_offset = final_offset;

    public BatchedDto() : this([], 0) { }

    RecordType IRecord.Kind => BatchType;

    void IRecord.Visit(int field, FieldVisitor visitor)
    {
        switch (field)
        {
            case 0: visitor.VisitValue(ref session_delta); break;
            case 1: visitor.VisitRecords(ref commands!, BatchedDtoItem<T>.ItemType); break;
            case 2: visitor.VisitValue(ref final_offset); break;
        }
    }

    /// <summary>Logs show a batch like a single command, without its contents.</summary>
    public override string ToString() => new GameplayDto().setSessionDelta(session_delta).ToString();
}

/// <summary>One command of a batch.</summary>
public class BatchedDtoItem<T>(T? dto, long offset) : IRecord where T : class, IRecord
{
    /// <summary>Describes this class, as the build does for records from a schema.</summary>
    internal static readonly RecordType ItemType = new("com.bcv.sdk.dto", "BatchedDtoItem", Dialect.Protocol, null,
        static () => new BatchedDtoItem<T>(), [new("dto"), new("offset")]);

    public T? dto = dto;

    /// <summary>Milliseconds from the first command of the batch to this one.</summary>
    public long offset = offset;

    public BatchedDtoItem() : this(null, 0) { }

    RecordType IRecord.Kind => ItemType;

    IRecord IRecord.ShallowCopy() => (IRecord)MemberwiseClone();

    void IRecord.Visit(int field, FieldVisitor visitor)
    {
        if (field == 0)
            visitor.VisitRecord(ref dto, Registry.Find(typeof(T).FullName!)!);
        else
            visitor.VisitValue(ref offset);
    }

    /// <summary>The command and its offset in braces.</summary>
    public string toString() => $"{{{dto},{offset}}}";
}
