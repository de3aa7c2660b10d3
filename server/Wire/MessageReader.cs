using System.Buffers.Binary;
using System.Text;
using Common;

namespace Server.Wire;

/// <summary>
/// A reader for one message of a client. If the message is too short or malformed, the methods throw <see
/// cref="BadMessage"/>.
/// </summary>
public ref struct MessageReader(ReadOnlySpan<byte> message)
{
    readonly ReadOnlySpan<byte> bytes = message;
    int position;

    public readonly int Left => bytes.Length - position;

    public int Byte() => Take(1)[0];

    public int Short() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public long Long() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double Double() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    public ObjectId Id() => new((uint)Int(), (uint)Int());

    public void Skip(int count) => Take(count);

    public byte[] Bytes(int count) => Take(count).ToArray();

    /// <summary>Reads a block of bytes, which begins with its length.</summary>
    public byte[] Block() => Counted(closingZeros: 0).ToArray();

    public string Text() => Encoding.UTF8.GetString(Counted(closingZeros: 1));

    public string Wide() => Encoding.Unicode.GetString(Counted(closingZeros: 2));

    /// <summary>Reads a name from a field of fixed width, which is filled up with zeros.</summary>
    public string FixedWidth(int byteCount)
    {
        var text = Encoding.Unicode.GetString(Take(byteCount));
        var end = text.IndexOf('\0');
        return end < 0 ? text : text[..end];
    }

    /// <summary>Reads a text that has no length and ends with a zero.</summary>
    public string ZeroTerminated()
    {
        var length = bytes[position..].IndexOf((byte)0);
        return length < 0
            ? throw new BadMessage("a text without an end")
            : Encoding.UTF8.GetString(Take(length + 1)[..^1]);
    }

    /// <summary>Reads a value that has a tag in front, as in the arguments of custom messages.</summary>
    public object Tagged() =>
        (ValueTag)Byte() switch
        {
            ValueTag.Int => Int(),
            ValueTag.Long => Long(),
            ValueTag.Float => Float(),
            ValueTag.Double => Double(),
            ValueTag.Text => Text(),
            ValueTag.Wide => new WideText(Wide()),
            ValueTag.Id => Id(),
            var tag => throw new BadMessage($"unknown tag {tag}"),
        };

    ReadOnlySpan<byte> Counted(int closingZeros)
    {
        var count = Int();
        if (count < closingZeros || count > Left)
            throw new BadMessage($"text of {count} bytes");
        return Take(count)[..^closingZeros];
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Left)
            throw new BadMessage("message too short");
        position += count;
        return bytes.Slice(position - count, count);
    }
}

/// <summary>Thrown for a message that can't be read or makes no sense. The server logs the reason.</summary>
public sealed class BadMessage(string reason) : Exception(reason);
