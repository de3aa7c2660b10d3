/*
 * Runs the started game through changes of scene, quitting, and the message boxes of the startup.
 * Scenes are switched by an event, as in the game, and the tests then ask which scene service is
 * running. Message boxes are found by name among the scene objects and answered by raising the
 * click of their buttons. A test has to start the game or open the first scene before it does
 * anything else.
 */
using Engine;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
using Ordovan.Launch.Guide;
using Xunit;

namespace ClientTests.Core;

/// <summary>Tests of changes between scenes, and of questions and errors while the game starts.</summary>
public class SceneSwitchTests : GameTest
{
    static void Switch(SceneType scene)
    {
        var varStore = new VarStore();
        varStore.AddInt((int)scene);
        API.Event.Send(EventDefine.Scene_Switch, varStore);
    }

    [Fact]
    public void A_switch_closes_one_scene_and_opens_the_next()
    {
        StartGame();
        Assert.True(API.SceneService.StateRunning<LoginSceneService>());

        Switch(SceneType.MainScene);
        Assert.Equal((SceneType.MainScene, SceneType.LoginScene), (API.Scene.CurSceneType, API.Scene.PrevSceneType));
        Assert.Equal(
            (false, true),
            (API.SceneService.StateRunning<LoginSceneService>(), API.SceneService.StateRunning<WorldSceneService>())
        );
        // A switch to the current scene must do nothing. Otherwise the previous scene would become
        // MainScene too.
        Switch(SceneType.MainScene);
        Assert.Equal(SceneType.LoginScene, API.Scene.PrevSceneType);

        API.Scene.GoBackLogin();
        Assert.True(API.SceneService.StateRunning<LoginSceneService>());
        API.Scene.Destory();
        // After Destory the manager no longer reacts to the event, so the current scene stays
        // None.
        Switch(SceneType.MainScene);
        Assert.Equal(SceneType.None, API.Scene.CurSceneType);
    }

    [Fact]
    public void Quitting_keeps_the_time_played()
    {
        StartGame();
        Steps(60);
        Host.Quit();
        Steps(1);
        Assert.True(GameLoop.Ended);
        // A time that was never saved reads as 0 and falls outside the range.
        Assert.InRange(Prefs.Get("SaveOldTime", fallback: 0f), 1, 60);
    }

    /// <summary>
    /// The server list and the notices are fetched in parallel, so both can show a question at the same time.
    /// </summary>
    [Fact]
    public void Two_questions_at_startup_show_one_after_the_other()
    {
        StartGame();
        var answers = "";
        GuideUI.Instance.ShowMBox(GuideUI.RetryExitBox, "No servers.", () => answers += "servers ");
        // The second question has to wait, since the first is still open.
        GuideUI.Instance.ShowMBox(GuideUI.RetryExitBox, "No notices.", () => answers += "notices");
        foreach (var question in new string[] { "No servers.", "No notices." })
        {
            var box = SceneObject.Find("MessageBox(Clone)")!;
            Assert.Equal(question, box.Transform.Find("content")!.Owner.Get<Label>()!.Text);
            // The click closes this box and opens the next one at once: the loop looks for it
            // without a frame in between.
            box.Transform.Find("sure")!.Owner.Get<Button>()!.Clicked.Raise();
        }
        Assert.Equal("servers notices", answers);
        Assert.Null(SceneObject.Find("MessageBox(Clone)"));
    }

    [Fact]
    public void A_failed_start_shows_an_error_with_a_quit_button()
    {
        Expect("EntryGuide ");
        StartScene.Open();
        Assert.True(StepsUntil(() => API.Text is not null));
        // The texts exist by now but the start is still under way, so taking them away makes one
        // of its next steps fail.
        API.Text = null!;
        Steps(5);
        var box = SceneObject.Find("MessageBox(Clone)")!;
        Assert.StartsWith("The game could not start.", box.Transform.Find("content")!.Owner.Get<Label>()!.Text);
        // Only one button is left, and it ends the game.
        Assert.False(box.Transform.Find("cancel")!.Owner.Active);
        box.Transform.Find("sure")!.Owner.Get<Button>()!.Clicked.Raise();
        Steps(1);
        Assert.True(GameLoop.Ended);
    }
}
