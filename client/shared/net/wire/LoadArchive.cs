using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace SysUtils;

/// <summary>
/// A reader for the fields of a message, in little-endian order. If the message is too short for a field, the method
/// returns false and the value is 0 or empty. Nothing is ever read beyond the end of the message. Markup in texts is
/// escaped, because players may have written them.
/// </summary>
public sealed partial class LoadArchive(byte[] data, int length)
{
    readonly byte[] m_pData = data;
    readonly int m_nLength = length;
    int m_nCurPosi;

    /// <summary>The whole message.</summary>
    public ReadOnlySpan<byte> Bytes => m_pData.AsSpan(0, m_nLength);

    /// <summary>The position of the next field.</summary>
    public int Position => m_nCurPosi;

    public int GetRemain() => m_nLength - m_nCurPosi;

    /// <summary>Moves to a position in the message. Returns false if it lies outside of the message.</summary>
    public bool Seek(int posi)
    {
        if (posi < 0 || posi > m_nLength)
            return false;
        m_nCurPosi = posi;
        return true;
    }

    /// <summary>
    /// Returns whether the rest of the message can contain this many elements of at least this size. Check this before
    /// any loop or array, because a damaged message can contain any count.
    /// </summary>
    public bool HasEnoughFor(long count, int minSize) => count >= 0 && count * minSize <= GetRemain();

    public bool ReadUInt8(out int value)
    {
        var ok = Take(1, out var bytes);
        value = ok ? bytes[0] : 0;
        return ok;
    }

    public bool ReadInt16(out int value)
    {
        var ok = Take(2, out var bytes);
        value = ok ? BinaryPrimitives.ReadInt16LittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadUInt16(out int value)
    {
        var ok = Take(2, out var bytes);
        value = ok ? BinaryPrimitives.ReadUInt16LittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadInt32(out int value)
    {
        var ok = Take(4, out var bytes);
        value = ok ? BinaryPrimitives.ReadInt32LittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadUInt32(out uint value)
    {
        var ok = Take(4, out var bytes);
        value = ok ? BinaryPrimitives.ReadUInt32LittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadInt64(out long value)
    {
        var ok = Take(8, out var bytes);
        value = ok ? BinaryPrimitives.ReadInt64LittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadFloat(out float value)
    {
        var ok = Take(4, out var bytes);
        value = ok ? BinaryPrimitives.ReadSingleLittleEndian(bytes) : 0;
        return ok;
    }

    public bool ReadDouble(out double value)
    {
        var ok = Take(8, out var bytes);
        value = ok ? BinaryPrimitives.ReadDoubleLittleEndian(bytes) : 0;
        return ok;
    }

    /// <summary>Reads the id of an object.</summary>
    public bool ReadObject(out UniqueID value)
    {
        var ok = Take(8, out var bytes);
        value = ok
            ? new(BinaryPrimitives.ReadUInt32LittleEndian(bytes), BinaryPrimitives.ReadUInt32LittleEndian(bytes[4..]))
            : UniqueID.zero;
        return ok;
    }

    /// <summary>
    /// Reads a byte count that includes a terminating 0, then UTF-8. Some servers write an empty text without the 0.
    /// </summary>
    public bool ReadString(out string value)
    {
        value = "";
        if (!ReadUInt32(out var size) || !Take(size, out var bytes))
            return false;
        if (size > 0)
            value = PlainText.Escape(Encoding.UTF8.GetString(bytes[..^1]));
        return true;
    }

    /// <summary>Reads UTF-8 up to a 0 byte.</summary>
    public bool ReadStringNoLen(out string value)
    {
        value = "";
        var end = RemainingBytes().IndexOf((byte)0);
        if (end < 0)
            return false;
        value = PlainText.Escape(Encoding.UTF8.GetString(RemainingBytes()[..end]));
        m_nCurPosi += end + 1;
        return true;
    }

    /// <summary>Reads a byte count that includes two terminating 0 bytes, then UTF-16.</summary>
    public bool ReadWideStr(out string value)
    {
        value = "";
        return ReadUInt32(out var size) && size != 1 && ReadUnicodeLen(size, out value);
    }

    /// <summary>Reads a field with a fixed number of bytes, whose text ends at the first 0 character.</summary>
    public bool ReadUnicodeLen(uint size, out string value)
    {
        value = "";
        if (!Take(size, out var bytes))
            return false;
        var characters = ToCharacters(bytes);
        var end = characters.IndexOf('\0');
        value = PlainText.Escape((end < 0 ? characters : characters[..end]).ToString());
        return true;
    }

    /// <summary>Reads a byte count and then the bytes.</summary>
    public bool ReadUserData(out byte[] value)
    {
        value = [];
        return ReadUInt32(out var size) && ReadUserDataNoLen(size, out value);
    }

    /// <summary>Reads bytes whose number is already known.</summary>
    public bool ReadUserDataNoLen(uint size, out byte[] value)
    {
        var ok = Take(size, out var bytes);
        value = bytes.ToArray();
        return ok;
    }

    ReadOnlySpan<byte> RemainingBytes() => m_pData.AsSpan(m_nCurPosi, GetRemain());

    bool Take(uint size, out ReadOnlySpan<byte> bytes)
    {
        if (size > (uint)GetRemain())
        {
            bytes = default;
            return false;
        }
        bytes = m_pData.AsSpan(m_nCurPosi, (int)size);
        m_nCurPosi += (int)size;
        return true;
    }

    static ReadOnlySpan<char> ToCharacters(ReadOnlySpan<byte> bytes) => MemoryMarshal.Cast<byte, char>(bytes);
}
