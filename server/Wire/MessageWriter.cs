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

    public MessageWriter Byte(int value)
    {
        Room(1)[0] = (byte)value;
        return this;
    }

    public MessageWriter Short(int value)
    {
        BinaryPrimitives.WriteInt16LittleEndian(Room(2), checked((short)value));
        return this;
    }

    public MessageWriter Int(int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Room(4), value);
        return this;
    }

    public MessageWriter Long(long value)
    {
        BinaryPrimitives.WriteInt64LittleEndian(Room(8), value);
        return this;
    }

    public MessageWriter Float(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Room(4), value);
        return this;
    }

    public MessageWriter Double(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(Room(8), value);
        return this;
    }

    public MessageWriter Id(ObjectId value) => Int((int)value.Ident).Int((int)value.Serial);

    public MessageWriter Bytes(ReadOnlySpan<byte> value)
    {
        value.CopyTo(Room(value.Length));
        return this;
    }

    /// <summary>Writes a UTF-8 text. The count of bytes in front includes the closing zero.</summary>
    public MessageWriter Text(string value)
    {
        Int(Encoding.UTF8.GetByteCount(value) + 1);
        return ZeroTerminated(value);
    }

    /// <summary>Writes a text without a length, which ends with a zero.</summary>
    public MessageWriter ZeroTerminated(string value)
    {
        Encoding.UTF8.GetBytes(value, Room(Encoding.UTF8.GetByteCount(value)));
        return Byte(0);
    }

    /// <summary>Writes a UTF-16 text. The count of bytes in front includes the two closing zeros.</summary>
    public MessageWriter Wide(string value)
    {
        Int(value.Length * 2 + 2);
        Encoding.Unicode.GetBytes(value, Room(value.Length * 2));
        return Short(0);
    }

    /// <summary>Writes a value without a tag, as in properties and rows.</summary>
    public MessageWriter Cell(int type, object value) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_BYTE => Byte((int)value),
            OuterDataType.OUTER_TYPE_WORD => Short((int)value),
            OuterDataType.OUTER_TYPE_DWORD => Int((int)value),
            OuterDataType.OUTER_TYPE_QWORD => Long((long)value),
            OuterDataType.OUTER_TYPE_FLOAT => Float((float)value),
            OuterDataType.OUTER_TYPE_DOUBLE => Double((double)value),
            OuterDataType.OUTER_TYPE_STRING => Text((string)value),
            OuterDataType.OUTER_TYPE_WIDESTR => Wide((string)value),
            OuterDataType.OUTER_TYPE_OBJECT => Id((ObjectId)value),
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };

    /// <summary>Writes a value after a tag that names its type, as in the arguments of custom messages.</summary>
    public MessageWriter Tagged(object value) =>
        value switch
        {
            bool flag => Tag(ValueTag.Int).Int(flag ? 1 : 0),
            int number => Tag(ValueTag.Int).Int(number),
            Enum member => Tag(ValueTag.Int).Int(Convert.ToInt32(member)),
            long number => Tag(ValueTag.Long).Long(number),
            float number => Tag(ValueTag.Float).Float(number),
            double number => Tag(ValueTag.Double).Double(number),
            string text => Tag(ValueTag.Text).Text(text),
            WideText text => Tag(ValueTag.Wide).Wide(text.Value),
            ObjectId id => Tag(ValueTag.Id).Id(id),
            _ => throw new ArgumentException($"no tag for {value.GetType().Name}"),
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
