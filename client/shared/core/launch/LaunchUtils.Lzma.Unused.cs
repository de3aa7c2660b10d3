namespace Ordovan.Lanuch.Utils;

// Not in use: functions that unpack files of the type .lzma.
public static partial class LaunchUtils
{
    /// <summary>
    /// Unpacks a file to directory + fileName, so the directory must end with a separator. All errors are logged.
    /// </summary>
    public static void DecompressFileLZMA(string directory, string fileName, string sourcePath)
    {
        try
        {
            using var source = File.OpenRead(sourcePath);
            Decompress(directory + fileName, source, FileMode.Create);
        }
        catch (Exception fault)
        {
            LogHelper.LogError("DecompressFileLZMA : ", fault);
        }
    }

    /// <summary>
    /// Unpacks the bytes to directory + fileName, so the directory must end with a separator. All errors are logged.
    /// </summary>
    public static void DecompressFileLZMA(string directory, string fileName, byte[] bytes)
    {
        try
        {
            Decompress(directory + fileName, new MemoryStream(bytes), FileMode.Create);
        }
        catch (Exception fault)
        {
            LogHelper.LogError("DecompressFileLZMA : ", fault);
        }
    }

    public static byte[] DecompressFileLZMAByBytes(byte[] bytes)
    {
        var unpacked = new MemoryStream();
        StreamZip.Unzip(new MemoryStream(bytes), unpacked);
        return unpacked.ToArray();
    }

    /// <summary>
    /// Unpacks several files, each stored as name, packed length and packed data. If a name leads out of the directory,
    /// the unpacking stops there and the error is logged.
    /// </summary>
    public static void DecompressFilesLZMA(string directory, byte[] blob)
    {
        try
        {
            using var reader = new BinaryReader(new MemoryStream(blob));
            while (reader.BaseStream.Position < blob.Length)
            {
                var path = directory + reader.ReadString();
                var length = reader.ReadInt32();
                if (length < 0 || length > blob.Length - reader.BaseStream.Position)
                    throw new EndOfStreamException($"{path} claims {length} bytes");
                if (!Path.GetFullPath(path).StartsWith(Path.GetFullPath(directory), StringComparison.Ordinal))
                    throw new IOException($"{path} lies outside of its folder");
                Decompress(path, new MemoryStream(reader.ReadBytes(length)), FileMode.CreateNew);
            }
        }
        catch (IOException fault)
        {
            LogHelper.LogError("DecompressFilesLZMA : ", fault);
        }
    }

    static void Decompress(string path, Stream packed, FileMode mode)
    {
        CreateDirectory(path);
        using var target = new FileStream(path, mode);
        StreamZip.Unzip(packed, target);
    }
}
