using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Engine;

/// <summary>
/// An archive of many files. The format is little-endian: a magic number, the length of the list, the list (count, then
/// for each file: name length, name, offset, stored length, full length), then the files. A file is deflated if its two
/// lengths differ.
/// </summary>
public sealed class PackFile : IDisposable
{
    const uint MagicNumber = 0x314B504F; // "OPK1"
    const int HeaderLength = 8;
    const int MaxListLength = 64 << 20;
    const int MaxFiles = 1 << 20;
    const int MaxFileLength = 64 << 20;

    /// <summary>
    /// The best ratio that deflate can reach. A file that claims a higher one is damaged, or made to exhaust the
    /// memory.
    /// </summary>
    const long MaxCompressionRatio = 1032;

    /// <summary>The position of a file in the archive, and its length.</summary>
    readonly record struct Entry(long Offset, int StoredLength, int Length);

    readonly Stream stream;
    readonly Lock gate = new();
    readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Reads the list of files. Throws <see cref="InvalidDataException"/> if this is not a valid pack. The stream is
    /// closed with the pack.
    /// </summary>
    public PackFile(Stream stream)
    {
        this.stream = stream;
        try
        {
            ReadList();
        }
        catch (EndOfStreamException)
        {
            throw new InvalidDataException("The pack ends too early.");
        }
    }

    /// <summary>Full names with extension, in the order in which they were written.</summary>
    public IReadOnlyCollection<string> Names => entries.Keys;

    public bool Has(string name) => entries.ContainsKey(name);

    /// <summary>
    /// Reads a file. Can be called from any thread. Throws if the file is missing or can't be unpacked.
    /// </summary>
    public byte[] Read(string name)
    {
        if (!entries.TryGetValue(name, out var entry))
            throw new FileNotFoundException($"The pack has no \"{name}\".");
        var stored = new byte[entry.StoredLength];
        lock (gate)
        {
            stream.Position = entry.Offset;
            stream.ReadExactly(stored);
        }
        if (entry.StoredLength == entry.Length)
            return stored;
        var bytes = new byte[entry.Length];
        using var inflate = new DeflateStream(new MemoryStream(stored), CompressionMode.Decompress);
        try
        {
            inflate.ReadExactly(bytes);
        }
        catch (EndOfStreamException)
        {
            throw new InvalidDataException($"\"{name}\" is damaged.");
        }
        return bytes;
    }

    public void Dispose() => stream.Dispose();

    /// <summary>Writes a pack. A file is compressed only if that makes it notably smaller.</summary>
    public static void Write(Stream stream, IReadOnlyList<(string Name, byte[] Bytes)> files)
    {
        if (files.FirstOrDefault(f => f.Bytes.Length > MaxFileLength) is { Name: { } large })
            throw new ArgumentException($"\"{large}\" is too large for a pack.");
        var stored = files.Select(f => Compress(f.Bytes)).ToList();
        using var list = new MemoryStream();
        using var writer = new BinaryWriter(list);
        const int entryLength = sizeof(ushort) + sizeof(long) + sizeof(int) + sizeof(int);
        var offset = HeaderLength + 4L + files.Sum(f => entryLength + Encoding.UTF8.GetByteCount(f.Name));
        writer.Write(files.Count);
        for (var i = 0; i < files.Count; i++)
        {
            var name = Encoding.UTF8.GetBytes(files[i].Name);
            writer.Write(checked((ushort)name.Length));
            writer.Write(name);
            writer.Write(offset);
            writer.Write(stored[i].Length);
            writer.Write(files[i].Bytes.Length);
            offset += stored[i].Length;
        }
        Span<byte> header = stackalloc byte[HeaderLength];
        BinaryPrimitives.WriteUInt32LittleEndian(header, MagicNumber);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], checked((int)list.Length));
        stream.Write(header);
        list.WriteTo(stream);
        foreach (var bytes in stored)
            stream.Write(bytes);
    }

    void ReadList()
    {
        Span<byte> header = stackalloc byte[HeaderLength];
        stream.ReadExactly(header);
        var length = BinaryPrimitives.ReadInt32LittleEndian(header[4..]);
        if (BinaryPrimitives.ReadUInt32LittleEndian(header) != MagicNumber)
            throw new InvalidDataException("This is no pack.");
        if (length is < 4 or > MaxListLength || length > stream.Length - HeaderLength)
            throw new InvalidDataException("The list of the pack has a wrong length.");
        var bytes = new byte[length];
        stream.ReadExactly(bytes);
        using var list = new BinaryReader(new MemoryStream(bytes));
        var count = list.ReadInt32();
        if (count is < 0 or > MaxFiles)
            throw new InvalidDataException("The pack has a wrong count of files.");
        for (var i = 0; i < count; i++)
        {
            var name = Encoding.UTF8.GetString(list.ReadBytes(list.ReadUInt16()));
            var entry = new Entry(list.ReadInt64(), list.ReadInt32(), list.ReadInt32());
            var isValid =
                entry is { StoredLength: >= 0, Length: >= 0 and <= MaxFileLength }
                && entry.Length <= (entry.StoredLength + 1) * MaxCompressionRatio
                && entry.Offset >= HeaderLength + length
                && entry.Offset <= stream.Length - entry.StoredLength;
            if (!isValid || !entries.TryAdd(name, entry))
                throw new InvalidDataException($"File {i} of the pack is listed wrongly.");
        }
    }

    static byte[] Compress(byte[] bytes)
    {
        const double maxPackedShare = 0.95;
        using var compressed = new MemoryStream();
        using (var deflate = new DeflateStream(compressed, CompressionLevel.SmallestSize, leaveOpen: true))
            deflate.Write(bytes);
        return compressed.Length < bytes.Length * maxPackedShare ? compressed.ToArray() : bytes;
    }
}
