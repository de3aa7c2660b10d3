/*
 * Opens tips, waiting and loading screens, clouds and text windows through API.CommonUI and
 * API.UIService, then checks what is visible after a number of frames or seconds. Steps with a
 * seconds argument passes long times, such as timeouts, in few frames; StepsUntil waits for events
 * whose frame is not fixed. Callbacks and event handlers write into local strings or counters, so
 * a test can compare both the content and the number of calls.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Delegate;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Ordovan.Lanuch.SystemText;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>
/// Tests of what the game shows above its windows: tips, the waiting and loading screens, the clouds between two
/// scenes, and the windows that ask for a text or explain something.
/// </summary>
public class OverlayTests : UiTest
{
    /// <summary>
    /// False for a panel that does not exist as well as for a hidden one; HasPanel tells the two
    /// apart.
    /// </summary>
    static bool IsShown<T>()
        where T : Ordovan.Core.Interface.IPanel => Helper.GUI.GetPanel<T>()?.IsShow() == true;

    /// <summary>The visible tips, from the newest to the oldest.</summary>
    static string Tips =>
        string.Join(
            " ",
            Enumerable
                .Range(0, 4)
                .Select(i => Helper.GUI.GetPanel<SystemTipsPanel>()!.GetChild<SystemTextItem>($"Lines/TextBg{i}")!)
                .Where(line => line.Index >= 0)
                .OrderBy(line => line.Index)
                .Select(line => line.Content)
        );

    [Fact]
    public void Tips_show_in_order_three_at_a_time_and_the_panel_closes_after_the_last()
    {
        // The second "a" comes while the first is still pending or visible, so it adds no line.
        foreach (var tip in "a b a c d e".Split(' '))
            API.CommonUI.ShowSystemText(tip);
        var seen = new List<string>();
        Assert.True(
            StepsUntil(() =>
            {
                // Tips needs the panel, so its existence is checked first. A state is noted when
                // it differs from the last one, and the wait ends when the lines are empty again
                // after something was seen.
                if (Helper.GUI.HasPanel<SystemTipsPanel>() && (seen.Count == 0 || seen[^1] != Tips))
                    seen.Add(Tips);
                return seen.Count > 1 && seen[^1] == "";
            })
        );
        // The list may begin with an empty state, which is skipped. The states after the fifth, in
        // which the last lines disappear, are not compared.
        Assert.Equal(["a", "b a", "c b a", "d c b", "e d c"], seen.SkipWhile(s => s == "").Take(5));
        Assert.False(IsShown<SystemTipsPanel>());

        // Messages marked as coming from the server are not merged, so the same text gives two
        // lines.
        API.CommonUI.ShowSystemText("again", ServerMsg: true);
        API.CommonUI.ShowSystemText("again", ServerMsg: true);
        Steps(30);
        Assert.Equal("again again", Tips);
        // The service stops after a minute without tips.
        Steps(70, seconds: 1);
        Assert.Equal(ServiceBaseManager.Stoped, API.CommonUI.SystemTips!.Status);
        // If the same text comes while its line is fading, that line starts again and no second one is added.
        API.CommonUI.ShowSystemText("back");
        Steps(110);
        Assert.Equal("back", Tips);
        API.CommonUI.ShowSystemText("back");
        Steps(60);
        // The line still shows 170 frames after the first request, because the second one
        // restarted it.
        Assert.Equal("back", Tips);
    }

    [Fact]
    public void A_waiting_screen_times_out_and_blocks_taps_on_the_windows_below()
    {
        var timeouts = 0;
        API.UIService.Open<UISelPanelService>(new List<UISelCellData> { new("March", uAction: null) });
        API.CommonUI.OpenWaitPanel(iTime: 3, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        // The second request replaces the timeout of the first.
        API.CommonUI.OpenWaitPanel(iTime: 10, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        Steps(30);
        var closeButton = Helper.GUI.GetPanel<UISelPanel>()!.GetChild("btnClose")!;
        // Hand.Tap throws if something covers its target, which is how the test sees that the
        // waiting screen blocks the button.
        Assert.Throws<InvalidOperationException>(() => Hand.Tap(closeButton));
        // Eight seconds are more than the first timeout of 3 and less than the second of 10. Three
        // more seconds pass that one too.
        Steps(8, seconds: 1);
        Assert.True(IsShown<SystemWaitPanel>());
        Steps(3, seconds: 1);
        Assert.False(Helper.GUI.HasPanel<SystemWaitPanel>());

        // The second round shows that a timeout calls its callback once and that the next request
        // starts with a full time of its own.
        for (var i = 1; i <= 2; i++)
        {
            API.CommonUI.OpenWaitPanel(iTime: 5, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_MODAL, "Buying", () =>
                timeouts++
            );
            Steps(30);
            Assert.True(IsShown<SystemWaitPanel>());
            Steps(6, seconds: 1);
            Assert.Equal((i, false), (timeouts, IsShown<SystemWaitPanel>()));
        }
        API.CommonUI.CloseWaitPanel();

        API.CommonUI.OpenWaitPanel(iTime: 1, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_BLOCK);
        Steps(5, seconds: 1);
        // This type blocks without the waiting animation, even after five seconds.
        Assert.False(Helper.GUI.GetPanel<SystemWaitPanel>()!.GetChild("waitAnima")!.Active);
        API.CommonUI.CloseWaitPanel();
        Hand.Tap(closeButton);
        Assert.False(IsShown<UISelPanel>());
    }

    [Fact]
    public void Escape_asks_before_it_leaves_the_game_also_while_the_game_waits()
    {
        Pointers.Select(null);
        API.UIService.Open<UISelPanelService>(new List<UISelCellData> { new("March", uAction: null) });
        API.CommonUI.OpenWaitPanel(iTime: 99, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        Assert.True(StepsUntil(() => IsShown<UISelPanel>() && IsShown<SystemWaitPanel>()));
        Hand.Press("escape");
        // The question opens above the waiting screen, and the window below stays. The next escape
        // closes just the question.
        Assert.True(StepsUntil(IsShown<MessagePanel>) && IsShown<UISelPanel>());
        Hand.Press("escape");
        Assert.False(IsShown<MessagePanel>());
        API.CommonUI.CloseWaitPanel();
        // With the waiting over, escape closes the topmost window and asks nothing.
        Hand.Press("escape");
        Assert.False(IsShown<MessagePanel>() || IsShown<UISelPanel>());
    }

    [Fact]
    public void The_loading_screen_shows_its_progress_and_never_opens_too_late()
    {
        API.CommonUI.LoadProgress(cur: 1, total: 2);
        API.CommonUI.StartLoading();
        // Stops before a frame has passed, while the panel may still be loading. It must not
        // appear afterwards.
        API.CommonUI.StopLoading();
        Steps(10);
        Assert.False(IsShown<LoadingPanel>());
        API.CommonUI.StartLoading();
        API.CommonUI.LoadProgress(cur: 50, total: 200);
        API.CommonUI.LoadProgress(cur: 3, total: 0);
        Steps(5);
        var panel = Helper.GUI.GetPanel<LoadingPanel>()!;
        // 50 of 200 gives 25%. The later call with a total of 0 has no valid ratio and leaves the
        // text as it was.
        Assert.Equal((true, "25%"), (panel.IsShow(), panel.GetChild<CText>("Progress/content")!.text));
        API.CommonUI.StopLoading();
        Steps(5);
        Assert.False(panel.IsShow());
    }

    [Fact]
    public void Clouds_close_before_the_scene_changes_and_open_when_it_is_ready()
    {
        string asked = "";
        string opened = "";
        API.Event.Add(EventDefine.Scene_Switch, e =>
            asked += $"{e.data!.GetInt(0)} {e.data.GetInt(1)},{e.data.GetInt(2)} {e.data.GetString(4)};"
        );
        API.Event.Add(EventDefine.OnEffectPlayCompleteReverse, _ => opened += "open");
        OnNextEnterFrameDelegate then = _ => { };
        // Until the clouds have been loaded, requests are ignored.
        Assert.True(StepsUntil(static () => SceneView.Find("EnterCityEffect/Mask") is not null));
        // The clouds are open, so there is nothing to reverse, and the request that follows must
        // still work.
        API.CommonUI.PlayReverse();
        API.CommonUI.GotoWorldScene(12, 34, then, VarStores.Of("value"));
        Steps(10);
        // Comes while the clouds are closing for the first request and is ignored: the scene
        // switch below names 12,34 and not 56,78.
        API.CommonUI.GotoWorldScene(56, 78);
        // Ten frames later the clouds are still closing, so the switch has not been requested yet.
        Assert.Equal("", asked);
        StepsUntil(() => asked.Length > 0);
        Assert.Equal(
            ("2 12,34 value;", SceneType.MainScene, true),
            (asked, API.Scene.CurSceneType, API.CommonUI.CloudLoading!.CloudState)
        );
        var mask = SceneView.Find("EnterCityEffect/Mask")!;
        // While the clouds are closed, their mask takes the taps, so none reach the scene. It lets
        // go once they have opened.
        Assert.True(mask.Get<CImage>()!.TouchTarget);
        API.CommonUI.PlayReverse();
        // The clouds open once the scene behind them can be drawn.
        StepsUntil(() => opened.Length > 0);
        Assert.False(mask.Get<CImage>()!.TouchTarget);
        Assert.Equal(("open", false), (opened, API.CommonUI.CloudLoading.CloudState));
    }

    [Fact]
    public void The_input_window_returns_the_text_to_its_caller()
    {
        var answer = "";
        // Both keys close the window, but the answer holds one result at the end, so escape calls
        // nothing and enter returns the typed text.
        foreach (var key in new[] { "escape", "enter" })
        {
            var args = VarStore.CreateVarStore();
            args.AddString("Name the army");
            args.AddDelegate(
                (OnResultVarStoreDelegate)(result => answer += $"{result.GetCount()} {result.GetString(0)}")
            );
            API.UIService.Open<SystemInputPanelService>(args);
            Steps(30);
            // No tap on the field comes first, so the window itself has to direct typing into it.
            Hand.Type("Wolves");
            Hand.Press(key);
            Assert.False(Helper.GUI.HasPanel<SystemInputPanel>());
        }
        Assert.Equal("1 Wolves", answer);
    }

    [Fact]
    public void An_explanation_calls_the_chosen_answer_with_its_arguments()
    {
        var heard = "";
        void Open(MessageBoxType type)
        {
            // Sixty sentences make the content higher than its view, which the size comparison
            // below relies on.
            var text = string.Concat(Enumerable.Repeat("It takes a while. ", 60));
            API.UIService.Open<CommonTpsPanelService>(
                new MessageRequest(
                    text,
                    type,
                    args => heard += "sure" + args?.GetString(0),
                    VarStores.Of("!"),
                    Title: "UIEnsure"
                )
            );
            Steps(30);
        }
        // Looks the panel up on each call, because closing destroys it and the next Open creates
        // another.
        static SceneObject Part(string name) => Helper.GUI.GetPanel<CommonTpsPanel>()!.GetChild("Root/" + name)!;

        Open(MessageBoxType.OK);
        Assert.False(Part("Cancel").Active);
        Assert.True(
            ((CanvasRect)Part("LoopVerticalScrollRect/Content").Transform).Size.Y
                > ((CanvasRect)Part("LoopVerticalScrollRect").Transform).Size.Y
        );
        Hand.Tap(Part("Sure"));
        Open(MessageBoxType.OK_CANCEL);
        Hand.Tap(Part("Cancel"));
        Open(MessageBoxType.OK_CANCEL);
        Hand.Tap(Part("CloseBtn"));
        // Three windows were closed, but just the tap on "Sure" called back; "Cancel" and
        // "CloseBtn" close without an answer.
        Assert.Equal(("sure!", false), (heard, Helper.GUI.HasPanel<CommonTpsPanel>()));
    }
}
