namespace Common;

/// <summary>What is wrong with a start, in one sentence for the player.</summary>
public sealed class StartException(string message) : Exception(message)
{
    /// <summary>Another program was faster, and still runs.</summary>
    public bool IsInUse { get; init; }
}

/// <summary>A folder that one program uses at a time.</summary>
public sealed class OwnFolder : IDisposable
{
    public const string LockName = "in-use";
    readonly FileStream used;

    public OwnFolder(string path)
    {
        Path = path;
        try
        {
            Directory.CreateDirectory(path);
            used = new FileStream(System.IO.Path.Combine(path, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException) { throw new StartException($"The folder {path} cannot be written to."); }
        catch (IOException e)
        {
            throw IsHeld(e) ? new StartException($"Another game or server uses the folder {path}.") { IsInUse = true }
                : new StartException($"The folder {path} cannot be used: {e.Message}");
        }
    }

    public string Path { get; }

    /// <summary>Where a program keeps its things unless somebody names a folder. Not every user has a home to make it in, so nobody else asks.</summary>
    public static string Usual(string program) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Ordovan", program);

    public void Dispose() => used.Dispose();

    /// <summary>The system's number for a file that somebody else has locked: on Linux, macOS and Windows.</summary>
    static bool IsHeld(IOException fault) => (fault.HResult & 0xFFFF) is 11 or 35 or 32 or 33;
}
