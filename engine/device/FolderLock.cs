namespace Engine;

/// <summary>
/// A lock for a folder, because two running programs would overwrite each other's files. It ends with the program, even
/// after a crash.
/// </summary>
public sealed class FolderLock : IDisposable
{
    readonly FileStream lockFile;

    FolderLock(FileStream lockFile) => this.lockFile = lockFile;

    /// <summary>Locks a folder. Returns null if that fails, usually because it is locked already.</summary>
    public static FolderLock? Take(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new(
                new FileStream(
                    Path.Combine(folder, ".lock"),
                    FileMode.OpenOrCreate,
                    FileAccess.ReadWrite,
                    FileShare.None
                )
            );
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose() => lockFile.Dispose();
}
