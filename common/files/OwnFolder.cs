namespace Common;

/// <summary>The reason why the program can't start, in one sentence for the player.</summary>
public sealed class StartException(string message) : Exception(message)
{
    /// <summary>Whether another program is already using the folder.</summary>
    public bool IsInUse { get; init; }
}

/// <summary>A folder that only one program can use at a time, because that program locks a file in it.</summary>
public sealed class OwnFolder : IDisposable
{
    /// <summary>The name of the file that a program locks, so that no other program uses the folder.</summary>
    public const string LockName = "in-use";
    readonly FileStream lockFile;

    public OwnFolder(string path)
    {
        Path = path;
        try
        {
            Directory.CreateDirectory(path);
            lockFile = new FileStream(
                System.IO.Path.Combine(path, LockName),
                FileMode.OpenOrCreate,
                FileAccess.ReadWrite,
                FileShare.None
            );
        }
        catch (UnauthorizedAccessException)
        {
            throw new StartException($"The folder {path} cannot be written to.");
        }
        catch (IOException e)
        {
            throw IsLockedByOther(e)
                ? new StartException($"Another game or server uses the folder {path}.") { IsInUse = true }
                : new StartException($"The folder {path} cannot be used: {e.Message}");
        }
    }

    public string Path { get; }

    /// <summary>
    /// Returns the folder where a program keeps its data if no other is given. Call it only then: some users have no
    /// home folder to create it in.
    /// </summary>
    public static string DefaultPath(string program) =>
        System.IO.Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Ordovan",
            program
        );

    public void Dispose() => lockFile.Dispose();

    /// <summary>
    /// Returns whether somebody else has locked the file. The numbers are the error codes of Linux, macOS and Windows.
    /// </summary>
    static bool IsLockedByOther(IOException fault) => (fault.HResult & 0xFFFF) is 11 or 35 or 32 or 33;
}
