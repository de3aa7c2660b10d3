using System.Buffers.Binary;

namespace Ordovan.Lanuch.Utils;

/// <summary>Not in use: a decoder for .lzma streams, because not every system has one.</summary>
public static class StreamZip
{
    const int PropertyBytes = 5;
    const int SizeBytes = 8;

    /// <summary>Unpacks an .lzma stream. Throws an exception if the data is damaged.</summary>
    public static void Unzip(Stream input, Stream output)
    {
        var header = new byte[PropertyBytes + SizeBytes];
        if (input.ReadAtLeast(header.AsSpan(0, PropertyBytes), PropertyBytes, false) < PropertyBytes)
            throw new InvalidDataException("input .lzma is too short");
        if (input.ReadAtLeast(header.AsSpan(PropertyBytes), SizeBytes, false) < SizeBytes)
            throw new InvalidDataException("Can't Read 1");
        new LzmaReader(
            input,
            output,
            header[0],
            BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(1)),
            BinaryPrimitives.ReadInt64LittleEndian(header.AsSpan(PropertyBytes))
        ).Read();
    }
}
