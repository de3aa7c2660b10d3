using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Guide;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.UI;
using Ordovan.Launch.Guide;

namespace Bench;

/// <summary>
/// The main screen of the game. The world map below it is switched off, so that only the screen is measured.
/// </summary>
sealed class HudStage : IDisposable
{
    const int Width = 1280;
    const int Height = 720;
    const int MaxFrames = 3600;
    const int FramesToSettle = 120;

    readonly GameWindow? window;
    readonly string userFolder = Directory.CreateTempSubdirectory("ordovan-bench-").FullName;

    /// <param name="drawn">Whether to draw on the graphics card. Otherwise everything is only prepared for
    /// drawing.</param>
    public HudStage(bool drawn)
    {
        if (drawn)
            window = new("Hud", Width, Height, offScreen: true);
        GameLoop.Boot(
            new()
            {
                Graphics = window?.Graphics,
                DataFolder = PackedContent.Folder,
                UserFolder = userFolder,
                Width = Width,
                Height = Height,
            }
        );
        StartScene.Open();
        Step(2);
        var stage = new SceneObject(nameof(Updater)).Add<Updater>();
        stage.Enabled = false;
        WaitUntil(() => API.Scene != null && SceneObject.Find(nameof(ProgramEntry)) == null);
        API.CommonUI.Init();
        ResourceDefine.InitAllPath();
        stage.OnCompleteGameDataInit();
        WaitUntil(() => API.Scene.CurSceneType == SceneType.LoginScene);
        Step(FramesToSettle);
        API.Event.Send(EventDefine.Scene_Switch, VarStores.Of(SceneType.MainScene));
        WaitUntil(() => Helper.GUI.TryGetShowPanel<MainPanel>(out _));
        Camera.Main!.Enabled = false;
        // No player is logged in, so the minimap has no city to show. Use the middle of the world instead.
        Helper.GUI.GetPanel<MainPanel>()!.UpdateMiniMap(AreaGrid.MapSize / 2, AreaGrid.MapSize / 2);
        Step(FramesToSettle);
    }

    public static void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
            GameLoop.Step(1 / 60f);
    }

    static void WaitUntil(Func<bool> done)
    {
        for (var i = 0; !done(); i++)
        {
            if (i > MaxFrames)
                throw new TimeoutException("The main screen did not open.");
            Step();
            // Frames that aren't drawn are so short that all of them would be over before a table is loaded, so wait
            // for background work.
            SpinWait.SpinUntil(static () => !BackgroundWork.IsAnyRunning);
        }
    }

    /// <summary>Lets the screen settle, and returns the number of draw calls in a frame.</summary>
    public static int CountDrawCalls()
    {
        Step(FramesToSettle);
        return Draw.Calls;
    }

    public void Dispose()
    {
        GameLoop.Close();
        window?.Dispose();
        Directory.Delete(userFolder, recursive: true);
    }
}
