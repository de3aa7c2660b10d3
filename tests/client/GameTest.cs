using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Guide;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;
using Ordovan.Launch.Guide;
using Outside.Credentials;
using TestKit;
using Xunit;

namespace ClientTests;

/// <summary>
/// Base class of tests that need the engine. Starts it with a user folder of its own, and draws nothing.
/// </summary>
public abstract class GameTest : ClientTest
{
    protected const float Frame = 1 / 60f;

    protected string UserFolder { get; } = Directory.CreateTempSubdirectory("ordovan").FullName;

    protected GameTest()
    {
        Credentials.Store = new MemoryStore();
        GameLoop.Boot(new() { UserFolder = UserFolder, DataFolder = GameData.Folder });
    }

    /// <summary>Opens the game in its login scene. The update stage is skipped, because it needs a server.</summary>
    protected static void StartGame()
    {
        StartScene.Open();
        Steps(2);
        var updater = new SceneObject(nameof(Updater)).Add<Updater>();
        updater.Enabled = false;
        Assert.True(StepsUntil(() => API.Scene != null && SceneObject.Find(nameof(ProgramEntry)) == null));
        API.CommonUI.Init();
        ResourceDefine.InitAllPath();
        updater.OnCompleteGameDataInit();
    }

    /// <summary>Opens the real world map without a server or a player.</summary>
    protected static TileMap OpenMap()
    {
        Assets.AddSource(new FolderSource(GameData.Folder));
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        WorldMapScene.Register();
        MapResInitManager.INSTANCE.TileMapDataCall(() => { });
        Assert.True(StepsUntil(() => MapResInitManager.INSTANCE.GetTileMapData() != null));
        Scenes.Load(GameDefine.WorldMap);
        Steps(1);
        WorldMapManager.Instance.Create();
        Steps(1);
        return WorldMapManager.Instance.TileMap!;
    }

    protected static void LoadTexts()
    {
        var isLoaded = false;
        // The paths depend on the current language.
        ResourceDefine.InitAllPath();
        var loader = new ConfigLoader();
        API.Text.Init(loader);
        loader.StartLoader(() => isLoaded = true);
        StepsUntil(() => isLoaded);
    }

    protected static void Steps(int count, float seconds = Frame)
    {
        for (var i = 0; i < count; i++)
            GameLoop.Step(seconds);
    }

    /// <summary>
    /// Steps the game until the test succeeds. Returns false after a minute of game time, or of real time while
    /// background work is still running.
    /// </summary>
    protected static bool StepsUntil(Func<bool> test)
    {
        const int framesInAMinute = 3600;
        const int framesAfterBackgroundWork = 60;
        var startTime = DateTime.UtcNow;
        var maxFrames = framesInAMinute;
        for (var frame = 0; frame < maxFrames; frame++)
        {
            if (test())
                return true;
            // Allow more frames while background work is running, because its result arrives in one of the next ones.
            if (BackgroundWork.IsAnyRunning && DateTime.UtcNow - startTime < TimeSpan.FromMinutes(1))
                maxFrames = Math.Max(maxFrames, frame + framesAfterBackgroundWork);
            GameLoop.Step(Frame);
        }
        return false;
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
        Directory.Delete(UserFolder, recursive: true);
    }
}
