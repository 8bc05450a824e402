using com.bcv.sdk.dto.generated;
using Model;

namespace com.bcv.sdk.dto;

/// <summary>The commands of one gesture, sent together. It is only written, never read, and logs as its base.</summary>
public class BatchedDto<T>(List<BatchedDtoItem<T>> commands, long final_offset) : GameplayDto, IRecord
{
    public new static readonly RecordType Kind =
        new("com.bcv.sdk.dto", "BatchedDto", Dialect.Protocol, GameplayDto.Kind, () => new BatchedDto<T>(), [new("commands"), new("final_offset")]);

    public List<BatchedDtoItem<T>> commands = commands;

    /// <summary>Milliseconds from the first command to the moment when the batch was closed.</summary>
    public long final_offset = final_offset;

    public BatchedDto() : this([], 0) { }

    RecordType IRecord.Kind => Kind;

    void IRecord.Visit(int field, Visitor visitor)
    {
        switch (field)
        {
            case 0: visitor.Value(ref session_delta); break;
            case 1: visitor.Records(ref commands!, BatchedDtoItem<T>.Kind); break;
            case 2: visitor.Value(ref final_offset); break;
        }
    }

    public override string ToString() => LogText.Of(this, GameplayDto.Kind);
}

/// <summary>One command of a batch.</summary>
public class BatchedDtoItem<T>(T? dto, long offset) : IRecord
{
    public static readonly RecordType Kind =
        new("com.bcv.sdk.dto", "BatchedDtoItem", Dialect.Protocol, null, () => new BatchedDtoItem<T>(), [new("dto"), new("offset")]);

    public T? dto = dto;

    /// <summary>Milliseconds from the batch's first command to this one.</summary>
    public long offset = offset;

    public BatchedDtoItem() : this(default, 0) { }

    RecordType IRecord.Kind => Kind;
    IRecord IRecord.ShallowCopy() => (IRecord)MemberwiseClone();

    void IRecord.Visit(int field, Visitor visitor)
    {
        if (field == 1)
        {
            visitor.Value(ref offset);
            return;
        }
        var record = (IRecord?)dto;
        visitor.Record(ref record, record?.Kind ?? Kind);
        dto = (T?)record;
    }

    public string toString() => $"{{{dto},{offset}}}";
}
