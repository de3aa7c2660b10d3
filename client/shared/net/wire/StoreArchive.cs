using System.Buffers.Binary;
using System.Text;

namespace SysUtils;

/// <summary>
/// The writer of messages, in little-endian order. All messages share one instance, so finish a message before starting
/// the next. <see cref="Load"/> starts a message in the caller's buffer, and if that is too small, <see
/// cref="GetData"/> returns a larger one.
/// </summary>
public sealed class StoreArchive
{
    static readonly StoreArchive sharedWriter = new();

    byte[] m_pData = [];
    int m_nCurPosi;

    /// <summary>Starts a message in the caller's buffer.</summary>
    /// <param name="size">How many bytes of the buffer to clear first.</param>
    public static StoreArchive Load(byte[] pdata, int size)
    {
        Array.Clear(pdata, 0, size);
        sharedWriter.m_pData = pdata;
        sharedWriter.m_nCurPosi = 0;
        return sharedWriter;
    }

    /// <summary>
    /// Returns the buffer with the message. Only the first <see cref="GetLength"/> bytes belong to the message.
    /// </summary>
    public byte[] GetData() => m_pData;

    /// <summary>Returns the number of bytes written so far.</summary>
    public int GetLength() => m_nCurPosi;

    public void WriteInt8(int value) => Take(1)[0] = (byte)value;

    public void WriteInt16(int value) => BinaryPrimitives.WriteInt16LittleEndian(Take(2), (short)value);

    public void WriteInt32(int value) => BinaryPrimitives.WriteInt32LittleEndian(Take(4), value);

    public void WriteUInt32(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Take(4), value);

    public void WriteInt64(long value) => BinaryPrimitives.WriteInt64LittleEndian(Take(8), value);

    public void WriteFloat(float value) => BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);

    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Take(8), value);

    /// <summary>Writes the id of an object.</summary>
    public void WriteObject(UniqueID value)
    {
        WriteUInt32(value.m_nIdent);
        WriteUInt32(value.m_nSerial);
    }

    /// <summary>Writes a byte count that includes the terminating 0, then UTF-8 and the 0.</summary>
    public void WriteString(string value)
    {
        value = PlainText.Unescape(value);
        var size = Encoding.UTF8.GetByteCount(value) + 1;
        WriteInt32(size);
        Encoding.UTF8.GetBytes(value, Take(size));
    }

    /// <summary>Writes UTF-8 and a terminating 0.</summary>
    public void WriteStringNoLen(string value)
    {
        value = PlainText.Unescape(value);
        Encoding.UTF8.GetBytes(value, Take(Encoding.UTF8.GetByteCount(value) + 1));
    }

    /// <summary>Writes a byte count that includes two terminating 0 bytes, then UTF-16 and these two bytes.</summary>
    public void WriteWideStr(string value)
    {
        WriteInt32(value.Length * 2 + 2);
        WriteWideStrNoLen(value);
    }

    /// <summary>Writes UTF-16 and a terminating 0 character.</summary>
    public void WriteWideStrNoLen(string value) => WriteUnicodeLen(value, value.Length * 2 + 2);

    /// <summary>
    /// Writes a field with a fixed number of bytes. A longer text is cut, so that there is always a terminating 0
    /// character.
    /// </summary>
    public void WriteUnicodeLen(string value, int size)
    {
        value = PlainText.Unescape(value);
        var field = Take(size);
        var units = Math.Min(value.Length, size / 2 - 1);
        for (var i = 0; i < units; i++)
            BinaryPrimitives.WriteUInt16LittleEndian(field[(i * 2)..], value[i]);
    }

    /// <summary>Writes the number of bytes and then the bytes.</summary>
    public void WriteUserData(ReadOnlySpan<byte> value)
    {
        WriteInt32(value.Length);
        WriteUserDataNoLen(value);
    }

    /// <summary>Writes the bytes without their number.</summary>
    public void WriteUserDataNoLen(ReadOnlySpan<byte> value) => value.CopyTo(Take(value.Length));

    /// <summary>Returns the next bytes of the message, which are all 0.</summary>
    Span<byte> Take(int size)
    {
        var end = m_nCurPosi + size;
        if (end > m_pData.Length)
            Array.Resize(ref m_pData, Math.Max(end, m_pData.Length * 2));
        var field = m_pData.AsSpan(m_nCurPosi, size);
        m_nCurPosi = end;
        return field;
    }
}
