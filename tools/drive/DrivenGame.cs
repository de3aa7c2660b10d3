using Engine;
using Game;
using Ordovan.Core.Helpers;
using Outside.Credentials;
using Server;

namespace Drive;

/// <summary>The real game, off screen, with a player who obeys. Each has a user folder of its own, so many can run at a time.</summary>
public sealed class DrivenGame : IDisposable
{
    readonly RunningGame game;
    readonly string? ownFolder;

    public Driver Player { get; }

    /// <param name="options">Without a user folder it gets a new one, which goes with it.</param>
    public DrivenGame(params string[] options) : this(new MemoryStore(), null, options) { }

    /// <param name="keyring">Where passwords outlive the game; the player's own one is never touched.</param>
    public DrivenGame(ICredentialStore keyring, params string[] options) : this(keyring, null, options) { }

    /// <param name="server">One in this process whose clock stands: it goes on with the game's frames.</param>
    public DrivenGame(ICredentialStore keyring, LocalServer? server, params string[] options)
    {
        // A game before this one may have left something in the process.
        Ordovan.Core.StaticState.Reset();
        var start = StartOptions.Read(options);
        if (!options.Contains("--user-folder"))
        {
            ownFolder = Directory.CreateTempSubdirectory("ordovan-drive-").FullName;
            start = start with { UserFolder = ownFolder };
        }
        Credentials.Store = keyring;
        // Somebody else's server lives by the clock on the wall, and so must the game.
        Player = new(ownTime: start.Server == null);
        if (server != null) start = start with { Server = server.HttpAddress };
        try
        {
            game = new(start, offScreen: true, standingTime: Driver.Clock);
            Player.Server = server ?? game.Server;
        }
        catch
        {
            Leave();
            throw;
        }
    }

    public void Dispose()
    {
        game.Dispose();
        Leave();
        // Else it would lie in memory beside the next one.
        Ordovan.Core.StaticState.Reset();
        GC.Collect();
    }

    void Leave()
    {
        Player.Dispose();
        if (ownFolder != null) Directory.Delete(ownFolder, recursive: true);
    }
}
