using System.Buffers.Binary;

namespace SysUtils;

// Members that nothing calls yet.
public sealed partial class LoadArchive
{
    /// <summary>Reads an unsigned byte, despite the name.</summary>
    public bool ReadInt8(out int value) => ReadUInt8(out value);

    /// <summary>Reads UTF-16 up to a 0 character.</summary>
    public bool ReadWideStrNoLen(out string value)
    {
        value = "";
        var characters = ToCharacters(RemainingBytes());
        var end = characters.IndexOf('\0');
        if (end < 0)
            return false;
        value = PlainText.Escape(characters[..end].ToString());
        m_nCurPosi += (end + 1) * 2;
        return true;
    }

    public bool ReadUInt64(out ulong value)
    {
        var ok = Take(8, out var bytes);
        value = ok ? BinaryPrimitives.ReadUInt64LittleEndian(bytes) : 0;
        return ok;
    }
}
