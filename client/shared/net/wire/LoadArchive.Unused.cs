using System.Buffers.Binary;

namespace SysUtils;

// Members that nothing calls yet.
public sealed partial class LoadArchive
{
    /// <summary>Reads an unsigned byte, despite the name.</summary>
    public bool ReadInt8(out int value) => ReadUInt8(out value);

    public bool ReadUInt64(out ulong value)
    {
        var ok = Take(8, out var b);
        value = ok ? BinaryPrimitives.ReadUInt64LittleEndian(b) : 0;
        return ok;
    }
}
