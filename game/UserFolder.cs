namespace Game;

/// <summary>Where one player's settings, world and logs are kept. Only one running game may use it.</summary>
public sealed class UserFolder : IDisposable
{
    const string LockName = "in-use";
    readonly FileStream used;

    /// <param name="fresh">Empties it first, if a game made it.</param>
    public UserFolder(string path, bool fresh)
    {
        Path = path;
        var lockFile = System.IO.Path.Combine(path, LockName);
        try
        {
            // Somebody may name a folder of his own by mistake: what no game has made is not emptied.
            var foreign = Directory.Exists(path) && Directory.EnumerateFileSystemEntries(path).Any() && !File.Exists(lockFile);
            if (fresh && foreign) throw new StartException($"{path} holds other files than a game's, so --fresh does not empty it.");
            Directory.CreateDirectory(path);
            used = new FileStream(lockFile, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException) { throw new StartException($"The folder {path} cannot be written to."); }
        catch (IOException e)
        {
            throw new StartException(IsHeld(e)
                ? $"Another game uses the folder {path}; name another one with --user-folder."
                : $"The folder {path} cannot be used: {e.Message}");
        }
        if (fresh) Empty();
    }

    public string Path { get; }

    public void Dispose() => used.Dispose();

    /// <summary>The system's number for a file that somebody else has locked: on Linux, macOS and Windows.</summary>
    static bool IsHeld(IOException fault) => (fault.HResult & 0xFFFF) is 11 or 35 or 32 or 33;

    void Empty()
    {
        foreach (var folder in Directory.EnumerateDirectories(Path)) Directory.Delete(folder, recursive: true);
        foreach (var file in Directory.EnumerateFiles(Path)) if (System.IO.Path.GetFileName(file) != LockName) File.Delete(file);
    }
}
