using com.bcv.sdk.dto.generated;
using Records;

namespace com.bcv.sdk.dto;

/// <summary>Commands of one kind that came out of one stroke, sent together. Never read back, so no row of the registry.</summary>
public class BatchedDto<T>(List<BatchedDtoItem<T>> commands, long final_offset) : GameplayDto, IRecord where T : class, IRecord
{
    static readonly RecordType BatchType = new("com.bcv.sdk.dto", "BatchedDto", Dialect.Protocol, GameplayDto.Kind,
        static () => new BatchedDto<T>(), [new("commands"), new("final_offset")]);

    public List<BatchedDtoItem<T>> commands = commands;

    /// <summary>Milliseconds from the first command until the batch closed.</summary>
    public long final_offset = final_offset;

    public BatchedDto() : this([], 0) { }

    RecordType IRecord.Kind => BatchType;

    void IRecord.Visit(int field, Visitor visitor)
    {
        switch (field)
        {
            case 0: visitor.Value(ref session_delta); break;
            case 1: visitor.Records(ref commands!, BatchedDtoItem<T>.ItemType); break;
            case 2: visitor.Value(ref final_offset); break;
        }
    }

    /// <summary>The log shows a batch as a plain command.</summary>
    public override string ToString() => new GameplayDto().setSessionDelta(session_delta).ToString();
}

/// <summary>One command of a batch.</summary>
public class BatchedDtoItem<T>(T? dto, long offset) : IRecord where T : class, IRecord
{
    internal static readonly RecordType ItemType = new("com.bcv.sdk.dto", "BatchedDtoItem", Dialect.Protocol, null,
        static () => new BatchedDtoItem<T>(), [new("dto"), new("offset")]);

    public T? dto = dto;

    /// <summary>Milliseconds from the batch's first command to this one.</summary>
    public long offset = offset;

    public BatchedDtoItem() : this(null, 0) { }

    RecordType IRecord.Kind => ItemType;

    IRecord IRecord.ShallowCopy() => (IRecord)MemberwiseClone();

    void IRecord.Visit(int field, Visitor visitor)
    {
        if (field == 0)
            visitor.Record(ref dto, Registry.Find(typeof(T).FullName!)!);
        else
            visitor.Value(ref offset);
    }

    public string toString() => $"{{{dto},{offset}}}";
}
