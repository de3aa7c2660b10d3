using Common;
namespace Game;

/// <summary>Where one player's settings, world and logs are kept. Only one running game may use it.</summary>
public sealed class UserFolder : IDisposable
{
    readonly OwnFolder own;

    /// <param name="fresh">Empties it first, if a game made it.</param>
    public UserFolder(string path, bool fresh)
    {
        // Somebody may name a folder of his own by mistake. Once a game had used it, --fresh would empty it.
        var foreign = Directory.Exists(path) && Directory.EnumerateFileSystemEntries(path).Any()
            && !File.Exists(System.IO.Path.Combine(path, OwnFolder.LockName));
        if (foreign) throw new StartException($"{path} holds other files than a game's. Name an empty folder with --user-folder.");
        try { own = new(path); }
        catch (StartException e)
        {
            throw new StartException(e.IsInUse ? $"The game is already running. A second one needs a folder of its own: --user-folder."
                : $"{e.Message} Name another one with --user-folder.");
        }
        if (fresh) Empty();
    }

    public string Path => own.Path;

    public void Dispose() => own.Dispose();

    void Empty()
    {
        foreach (var folder in Directory.EnumerateDirectories(Path))
        {
            // A server of its own may run in one of them.
            if (File.Exists(System.IO.Path.Combine(folder, OwnFolder.LockName))) new OwnFolder(folder).Dispose();
            Directory.Delete(folder, recursive: true);
        }
        foreach (var file in Directory.EnumerateFiles(Path)) if (System.IO.Path.GetFileName(file) != OwnFolder.LockName) File.Delete(file);
    }
}
