using Game;
using Ordovan.Core.Helpers;
using Outside.Credentials;
using Server;

namespace Drive;

/// <summary>
/// The real game, off screen, with a player who follows commands. By default, each game gets a temporary user folder,
/// so games in several processes can run at the same time.
/// </summary>
public sealed class DrivenGame : IDisposable
{
    readonly RunningGame game;
    readonly string? temporaryFolder;

    public Driver Player { get; }

    /// <param name="options">Options of the command line. Without a user folder, the game gets a temporary one.</param>
    public DrivenGame(params string[] options)
        : this(new MemoryStore(), server: null, options) { }

    /// <param name="keyring">The store for the game's passwords. Tests pass the same one to the next game, which then
    /// still knows them. The real keyring of this computer is never used.</param>
    public DrivenGame(ICredentialStore keyring, params string[] options)
        : this(keyring, server: null, options) { }

    /// <param name="server">A server in this process, whose clock advances only with the game's frames. If null, the
    /// game plays on the server that the options name, or starts its own.</param>
    public DrivenGame(ICredentialStore keyring, LocalServer? server, params string[] options)
    {
        // An earlier game may have left values in static fields.
        Ordovan.Core.StaticState.Reset();
        var start = StartOptions.Read(options);
        if (!options.Contains("--user-folder"))
        {
            temporaryFolder = Directory.CreateTempSubdirectory("ordovan-drive-").FullName;
            start = start with { UserFolder = temporaryFolder };
        }
        Credentials.Store = keyring;
        // A server that runs elsewhere uses real time, so the game must do so too.
        Player = new(ownTime: start.Server == null);
        if (server != null)
            start = start with { Server = server.HttpAddress };
        try
        {
            game = new(start, offScreen: true, fixedTime: Driver.Clock);
            Player.Server = server ?? game.Server;
        }
        catch
        {
            CleanUp();
            throw;
        }
    }

    public void Dispose()
    {
        game.Dispose();
        CleanUp();
        // Free the memory now. Otherwise this game would stay in memory while the next one runs.
        Ordovan.Core.StaticState.Reset();
        GC.Collect();
    }

    void CleanUp()
    {
        Player.Dispose();
        if (temporaryFolder != null)
            Directory.Delete(temporaryFolder, recursive: true);
    }
}
