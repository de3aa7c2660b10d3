/*
 * Follows the start of the game from the first scene to the updater, and checks that a game at
 * rest allocates nothing. Both tests drive the frames themselves, and the first one also reads the
 * log file that the start has written.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Launch;
using Ordovan.Launch.Guide;
using Ordovan.Launch.Helpers;
using Xunit;

namespace ClientTests.Core;

using Config = Ordovan.Launch.Utils.Config;

public class StartUpTests : GameTest
{
    [Fact]
    public void The_start_leads_from_the_first_scene_to_the_update_stage()
    {
        StartScene.Open();

        Assert.True(StepsUntil(() => SceneObject.Find("Updater") != null));
        // The order is part of the check, as it is the order of the list of ticked helpers.
        Assert.Equal(
            ["AssetHelper", "NetHelper", "TimeHelper", "GuiHelper", "WorldTileCache", "RepeatStatement"],
            Helper.Ticked.Select(h => h.GetType().Name)
        );
        Assert.Equal(
            ("1.0.0", 1050, "http://127.0.0.1:8080/1.0.0"),
            (Config.LocalVersion, Config.LocalNumberVersion, Config.GetResServerPath(domain: true))
        );
        Assert.Equal("Quit", LaunchInfo.GetUdpateLangage("ExitBtn"));
        Steps(2);
        Assert.Null(SceneObject.Find("ProgramEntry"));
        // The log is cleared first, so that the file can be read complete.
        LogHelper.Clear();
        Assert.Contains("=======InitLogSystem=======", File.ReadAllText(UserFolder + "/System.Log"));
    }

    [Fact]
    public void A_still_frame_costs_no_memory()
    {
        StartGame();
        // These frames let the loading after the start settle before anything is measured.
        Steps(200);
        // Take the lowest of five, because on a busy machine results of background loading can still arrive.
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ => CostOf(100)));
    }

    /// <summary>
    /// Counts only what the calling thread allocates. Something allocated in each frame would show
    /// in all five samples, so a single zero is enough.
    /// </summary>
    static long CostOf(int frames)
    {
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Steps(frames);
        return GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;
    }
}
