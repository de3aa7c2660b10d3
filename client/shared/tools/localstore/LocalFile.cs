using System.Text;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Small binary files of the player. A write that fails doesn't change the file. A damaged file is moved aside, and the
/// part that could be read is used. Errors are logged and never reach the caller, so the game continues without the
/// file.
/// </summary>
static class LocalFile
{
    const string DamagedExtension = ".damaged";

    /// <summary>
    /// Reads records until the end of the file. Returns false if the file doesn't exist, is empty or can't be opened.
    /// </summary>
    public static bool Read(string path, Action<BinaryReader> record)
    {
        byte[] bytes;
        try
        {
            if (!File.Exists(path))
                return false;
            bytes = File.ReadAllBytes(path);
        }
        catch (Exception e) when (IsDiskError(e))
        {
            LogHelper.LogError(e.Message);
            return false;
        }
        if (!Read(bytes, record))
            SetAside(path);
        return bytes.Length > 0;
    }

    /// <summary>
    /// Reads records until the end of the data. Returns false if it ends within a record or is invalid.
    /// </summary>
    public static bool Read(byte[] bytes, Action<BinaryReader> record)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            while (reader.BaseStream.Position < bytes.Length)
                record(reader);
            return true;
        }
        catch (EndOfStreamException)
        {
            LogHelper.LogWarning("read to end");
            return false;
        }
        catch (Exception e) when (e is IOException or FormatException or ArgumentException)
        {
            LogHelper.LogError(e.Message);
            return false;
        }
    }

    public static bool Write(string path, Action<BinaryWriter> content) =>
        TryAccess(path, () => WholeFile.Write(path, BytesOf(content)));

    /// <summary>Appends to a file. If this fails, the file is cut to its old length.</summary>
    public static bool Append(string path, Action<BinaryWriter> content) => TryAccess(path, () =>
        {
            using var file = new FileStream(path, FileMode.Append, FileAccess.Write);
            var length = file.Length;
            try
            {
                file.Write(BytesOf(content));
                file.Flush(flushToDisk: true);
            }
            catch (IOException)
            {
                file.SetLength(length);
                throw;
            }
        });

    /// <summary>
    /// Returns whether a file is only a leftover: a damaged file that was moved aside, or one that wasn't finished.
    /// </summary>
    public static bool IsOwn(string path) =>
        Path.GetExtension(path) is DamagedExtension or WholeFile.UnfinishedExtension;

    static byte[] BytesOf(Action<BinaryWriter> content)
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes, Encoding.UTF8))
            content(writer);
        return bytes.ToArray();
    }

    static void SetAside(string path) => TryAccess(path, () =>
        {
            File.Move(path, path + DamagedExtension, overwrite: true);
            LogHelper.LogWarning(path, " is damaged and was set aside.");
        });

    static bool TryAccess(string path, Action action)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            action();
            return true;
        }
        catch (Exception e) when (IsDiskError(e))
        {
            LogHelper.LogError(path, ": ", e.Message);
            return false;
        }
    }

    static bool IsDiskError(Exception e) => e is IOException or UnauthorizedAccessException;
}
