using System.Text;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Small binary files of the player. They are replaced as a whole or stay as they were; one that cannot be read to its end is
/// set aside, and what could be read of it counts. No failure reaches the caller: the game goes on without the file.
/// </summary>
static class LocalFile
{
    const string Aside = ".damaged";

    /// <summary>Reads one record after another until the end. False when there is no file, or an empty one.</summary>
    public static bool Read(string path, Action<BinaryReader> record)
    {
        byte[] bytes;
        try
        {
            if (!File.Exists(path)) return false;
            bytes = File.ReadAllBytes(path);
        }
        catch (Exception e) when (IsOfDisk(e))
        {
            LogHelper.LogError(e.Message);
            return false;
        }
        if (!Read(bytes, record)) SetAside(path);
        return bytes.Length > 0;
    }

    /// <summary>False when the bytes end within a record or make no sense.</summary>
    public static bool Read(byte[] bytes, Action<BinaryReader> record)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            while (reader.BaseStream.Position < bytes.Length) record(reader);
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

    public static bool Write(string path, Action<BinaryWriter> content) => Guarded(path, () => WholeFile.Write(path, BytesOf(content)));

    /// <summary>Adds to the end. When that fails, the file is as long as it was.</summary>
    public static bool Append(string path, Action<BinaryWriter> content) => Guarded(path, () =>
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

    /// <summary>Leftovers of this class are no files of the player.</summary>
    public static bool IsOwn(string path) => Path.GetExtension(path) is Aside or ".new";

    static byte[] BytesOf(Action<BinaryWriter> content)
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes, Encoding.UTF8)) content(writer);
        return bytes.ToArray();
    }

    static void SetAside(string path) => Guarded(path, () =>
    {
        File.Move(path, path + Aside, overwrite: true);
        LogHelper.LogWarning(path, " is damaged and was set aside.");
    });

    static bool Guarded(string path, Action act)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            act();
            return true;
        }
        catch (Exception e) when (IsOfDisk(e))
        {
            LogHelper.LogError(path, ": ", e.Message);
            return false;
        }
    }

    static bool IsOfDisk(Exception e) => e is IOException or UnauthorizedAccessException;
}
