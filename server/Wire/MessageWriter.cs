using System.Buffers.Binary;
using System.Text;
using Common;

namespace Server.Wire;

/// <summary>
/// A writer for one message. Numbers are little-endian. Texts begin with their length, except for those that <see
/// cref="ZeroTerminated"/> writes.
/// </summary>
public sealed class MessageWriter
{
    byte[] bytes = new byte[256];

    public int Length { get; private set; }
    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, Length);

    public MessageWriter() { }

    public MessageWriter(int messageId) => Byte(messageId);

    public byte[] ToArray() => Written.ToArray();

    public MessageWriter Byte(int v)
    {
        Room(1)[0] = (byte)v;
        return this;
    }

    public MessageWriter Short(int v)
    {
        BinaryPrimitives.WriteInt16LittleEndian(Room(2), checked((short)v));
        return this;
    }

    public MessageWriter Int(int v)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Room(4), v);
        return this;
    }

    public MessageWriter Long(long v)
    {
        BinaryPrimitives.WriteInt64LittleEndian(Room(8), v);
        return this;
    }

    public MessageWriter Float(float v)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Room(4), v);
        return this;
    }

    public MessageWriter Double(double v)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(Room(8), v);
        return this;
    }

    public MessageWriter Id(ObjectId v) => Int((int)v.Ident).Int((int)v.Serial);

    public MessageWriter Bytes(ReadOnlySpan<byte> v)
    {
        v.CopyTo(Room(v.Length));
        return this;
    }

    /// <summary>Writes a UTF-8 text. The count of bytes in front includes the closing zero.</summary>
    public MessageWriter Text(string v)
    {
        Int(Encoding.UTF8.GetByteCount(v) + 1);
        return ZeroTerminated(v);
    }

    /// <summary>Writes a text without a length, which ends with a zero.</summary>
    public MessageWriter ZeroTerminated(string v)
    {
        Encoding.UTF8.GetBytes(v, Room(Encoding.UTF8.GetByteCount(v)));
        return Byte(0);
    }

    /// <summary>Writes a UTF-16 text. The count of bytes in front includes the two closing zeros.</summary>
    public MessageWriter Wide(string v)
    {
        Int(v.Length * 2 + 2);
        Encoding.Unicode.GetBytes(v, Room(v.Length * 2));
        return Short(0);
    }

    /// <summary>Writes a value without a tag, as in properties and rows.</summary>
    public MessageWriter Cell(int type, object v) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_BYTE => Byte((int)v),
            OuterDataType.OUTER_TYPE_WORD => Short((int)v),
            OuterDataType.OUTER_TYPE_DWORD => Int((int)v),
            OuterDataType.OUTER_TYPE_QWORD => Long((long)v),
            OuterDataType.OUTER_TYPE_FLOAT => Float((float)v),
            OuterDataType.OUTER_TYPE_DOUBLE => Double((double)v),
            OuterDataType.OUTER_TYPE_STRING => Text((string)v),
            OuterDataType.OUTER_TYPE_WIDESTR => Wide((string)v),
            OuterDataType.OUTER_TYPE_OBJECT => Id((ObjectId)v),
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };

    /// <summary>Writes a value after a tag that names its type, as in the arguments of custom messages.</summary>
    public MessageWriter Tagged(object v) =>
        v switch
        {
            bool b => Tag(ValueTag.Int).Int(b ? 1 : 0),
            int i => Tag(ValueTag.Int).Int(i),
            Enum e => Tag(ValueTag.Int).Int(Convert.ToInt32(e)),
            long l => Tag(ValueTag.Long).Long(l),
            float f => Tag(ValueTag.Float).Float(f),
            double d => Tag(ValueTag.Double).Double(d),
            string s => Tag(ValueTag.Text).Text(s),
            WideText w => Tag(ValueTag.Wide).Wide(w.Value),
            ObjectId id => Tag(ValueTag.Id).Id(id),
            _ => throw new ArgumentException($"no tag for {v.GetType().Name}"),
        };

    MessageWriter Tag(ValueTag tag) => Byte((int)tag);

    Span<byte> Room(int count)
    {
        if (Length + count > bytes.Length)
            Array.Resize(ref bytes, Math.Max(bytes.Length * 2, Length + count));
        Length += count;
        return bytes.AsSpan(Length - count, count);
    }
}

/// <summary>The id of an object in messages, such as that of a player.</summary>
public readonly record struct ObjectId(uint Ident, uint Serial)
{
    public override string ToString() => $"{Ident}-{Serial}";
}
