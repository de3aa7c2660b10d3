using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.Launch;
using Ordovan.Launch.Guide;
using Ordovan.Launch.Helpers;
using Xunit;

namespace ClientTests.Core;

using Config = Ordovan.Launch.Utils.Config;

public class StartUpTests : GameTest
{
    static bool Up => API.Scene?.CurSceneType == SceneType.LoginScene;

    static (int Handlers, int Timers, int EveryFrame, int LaterFrames, int Kept, int Objects) Held => (API.Event.Count, Helper.Timer.Count, API.UpdateFrame.Count, API.NextFrame.Count, GameDontDestroys.Instance.Count, Scenes.ObjectCount);

    [Fact]
    public void The_start_leads_from_the_first_scene_to_the_update_stage()
    {
        StartScene.Open();

        Assert.True(StepsUntil(() => Up));
        Assert.Equal(["AssetHelper", "NetHelper", "TimeHelper", "GuiHelper", "WorldTileCache", "RepeatStatement"], Helper.Ticked.Select(h => h.GetType().Name));
        Assert.Equal(("1.0.0", 1050, "http://127.0.0.1:8080/1.0.0"), (Config.LocalVersion, Config.LocalNumberVersion, Config.GetResServerPath(true)));
        Assert.Equal("Quit", LaunchInfo.GetUdpateLangage("ExitBtn"));
        Assert.Null(SceneObject.Find("ProgramEntry"));
        LogHelper.Clear();
        Assert.Contains("=======InitLogSystem=======", File.ReadAllText(UserFolder + "/System.Log"));
    }

    [Fact]
    public void A_soft_restart_leaves_nothing_behind()
    {
        StartScene.Open();
        StepsUntil(() => Up);
        Steps(120);
        var first = Held;
        var bus = API.Event;

        for (var i = 0; i < 3; i++)
        {
            Ordovan.GameLogic.Guide.App.Instance.ResetApp();
            Assert.True(StepsUntil(() => !ReferenceEquals(bus, API.Event) && Up));
            bus = API.Event;
            Steps(120);
            Assert.Equal(first, Held);
        }
    }

    [Fact]
    public void A_still_frame_costs_no_memory()
    {
        StartScene.Open();
        StepsUntil(() => Up);
        Steps(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Steps(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
