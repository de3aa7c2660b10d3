using Engine;
using Ordovan.Core;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.Launch.Guide;
using Ordovan.Launch.Utils;
using Server;
using TestKit;
using Xunit;

namespace Journeys;

/// <summary>
/// The whole game and a local server in one process, talking over real sockets. The
/// game's clock moves only while a test waits, the server's not at all.
/// </summary>
public abstract class Journey : ErrorWatch
{
    const float Frame = 1 / 60f;
    const long Start = 1_700_000_000;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly string userFolder = Directory.CreateTempSubdirectory("ordovan").FullName;

    protected LocalServer Server { get; } = new(new() { StandingTime = Start });

    protected Journey()
    {
        StaticState.Reset();
        GameLoop.Boot(new() { UserFolder = userFolder, DataFolder = GameData.Folder });
        StartScene.Open();
        Until(() => API.Scene?.CurSceneType == SceneType.LoginScene);
    }

    public override void Dispose()
    {
        Helper.Net.Disconnect();
        Server.DisposeAsync().AsTask().Wait();
        GameLoop.Close();
        base.Dispose();
        Directory.Delete(userFolder, true);
    }

    /// <summary>Plays until it is so, at most 16 times as fast as a player would: answers come over real sockets.</summary>
    protected void Until(Func<bool> reached)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!reached())
        {
            GameLoop.Step(Frame);
            Thread.Sleep(1);
            Assert.True(watch.Elapsed < patience, "It never came to this.");
        }
    }

    /// <summary>Plays until nothing is on its way between game and server.</summary>
    protected void Settle() => Server.Settle(() => GameLoop.Step(Frame), () => Helper.Net.Traffic);
}
