using System.Buffers.Binary;
using System.Text;

namespace Ordovan.Lanuch.Utils;

/// <summary>
/// The builder of a datagram. Numbers are little-endian, texts are UTF-8 and preceded by their length in bytes.
/// </summary>
public sealed class EncoderStruct
{
    readonly List<byte> m_bytes = [];

    public byte[] Bytes => [.. m_bytes];

    public void AddInt(int value)
    {
        Span<byte> four = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(four, value);
        m_bytes.AddRange(four);
    }

    public void AddString(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        AddInt(bytes.Length);
        m_bytes.AddRange(bytes);
    }
}
