using Common;

namespace Game;

/// <summary>The folder with a player's settings, world and logs. Only one running game can use it at a time.</summary>
public sealed class UserFolder : IDisposable
{
    readonly OwnFolder folder;

    /// <param name="startsFresh">Whether to empty the folder first.</param>
    public UserFolder(string path, bool startsFresh)
    {
        // Refuse a folder with other files, which somebody may have named by mistake: otherwise a later start with
        // --fresh would delete them.
        var foreign =
            Directory.Exists(path)
            && Directory.EnumerateFileSystemEntries(path).Any()
            && !File.Exists(System.IO.Path.Combine(path, OwnFolder.LockName));
        if (foreign)
            throw new StartException(
                $"{path} holds other files than a game's. Name an empty folder with --user-folder."
            );
        try
        {
            folder = new(path);
        }
        catch (StartException e)
        {
            throw new StartException(
                e.IsInUse
                    ? "The game is already running. A second one needs a folder of its own: --user-folder."
                    : $"{e.Message} Name another one with --user-folder."
            );
        }
        if (startsFresh)
            Clear();
    }

    public string Path => folder.Path;

    public void Dispose() => folder.Dispose();

    void Clear()
    {
        foreach (var subfolder in Directory.EnumerateDirectories(Path))
        {
            // Throws if a server that was started separately is still using the folder.
            if (File.Exists(System.IO.Path.Combine(subfolder, OwnFolder.LockName)))
                new OwnFolder(subfolder).Dispose();
            Directory.Delete(subfolder, recursive: true);
        }
        foreach (var file in Directory.EnumerateFiles(Path))
            if (System.IO.Path.GetFileName(file) != OwnFolder.LockName)
                File.Delete(file);
    }
}
