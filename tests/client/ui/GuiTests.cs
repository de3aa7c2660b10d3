/*
 * Drives the window manager, a fading window part and a window service by opening and closing
 * small windows declared here. A layout loads only after ShowPanel has returned, so tests advance
 * frames with Steps before they look at it, and Show bundles both steps. Helper.GUI and API are
 * reached statically, so a test that relies on a start value, such as the depth or the number of
 * handlers, resets or reads it first.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Interface;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Xunit;

/// <summary>Tests of how windows open, lie above each other and close.</summary>
public class GuiTests : UiTest
{
    [Layout("UISelPanel")]
    public class Plain : IPanel;

    /// <summary>
    /// A separate type is a separate window to Helper.GUI, so destroying Other leaves Plain in
    /// place.
    /// </summary>
    public sealed class Other : Plain;

    /// <summary>
    /// A window that is only hidden when it closes, so that it can open again faster. Most windows are destroyed
    /// instead.
    /// </summary>
    [Layout("UISelPanel")]
    public sealed class Kept : IPanel
    {
        public Kept() => OnImmediatelyDestroy = false;
    }

    [Layout("BoursePanel")]
    public sealed class Framed : FFBasePanel
    {
        public void Say(string text, bool anew = false) => InsertDialogContent(text, anew);
    }

    public sealed class PlainService : WindowService<Plain>
    {
        /// <summary>
        /// Gains one word per event heard, so a handler that runs twice would show as a doubled
        /// text.
        /// </summary>
        public string Heard = "";

        protected override void OnStart(VarStore? varStore) => Listen(EventDefine.Dialogue_Text, _ => Heard += "text ");
    }

    static T Show<T>()
        where T : IPanel, new()
    {
        var panel = Helper.GUI.ShowPanel<T>()!;
        Steps(3);
        return panel;
    }

    [Fact]
    public void Each_window_lies_above_those_before_it_until_none_is_left()
    {
        Helper.GUI.ResetDeep();
        var first = Show<Plain>();
        var second = Show<Other>();
        // Depths start at 2 after the reset and rise by 3 per window. Showing Plain again moves
        // the same window from 5's shadow to 8, and its canvas sorts by that number.
        Assert.Equal((2, 5), (first.Deep, second.Deep));
        Show<Plain>();
        Assert.Equal((8, 8, "Normal"), (first.Deep, first.Canvas!.SortingOrder, first.Canvas.SortingLayer));
        Helper.GUI.DestroyPanel<Other>();
        // With Other destroyed nothing lies below Plain any more, so its depth starts again at 2.
        Assert.Equal(2, Show<Plain>().Deep);
        Helper.GUI.HidePanel<Plain>();
        Assert.Equal((false, true), (first.IsShow(), Helper.GUI.HasPanel<Plain>()));
    }

    [Fact]
    public void A_window_fades_in_each_time_it_shows()
    {
        // The second round shows a window that was hidden, not destroyed, and its fade must start
        // again from a low alpha. Show has already used three frames of the fade, hence the range
        // up to 0.4.
        for (var i = 0; i < 2; i++)
        {
            var group = Show<Plain>().UIPrefab!.Get<CanvasGroup>()!;
            Assert.InRange(group.Alpha, 0, 0.4f);
            Steps(20);
            Assert.Equal(1, group.Alpha);
            Helper.GUI.HidePanel<Plain>();
        }
    }

    [Fact]
    public void A_window_closed_while_its_layout_loads_never_shows()
    {
        var panel = Helper.GUI.ShowPanel<Plain>()!;
        // No frame passes between the two calls, so the layout is still loading when the window
        // goes.
        Helper.GUI.DestroyPanel<Plain>();
        Steps(5);
        Assert.Equal((null, false), (panel.UIPrefab, Helper.GUI.HasPanel<Plain>()));
    }

    [Fact]
    public void A_cached_layout_is_reused_for_the_next_window()
    {
        var root = Show<Kept>().UIPrefab;
        Helper.GUI.DestroyPanel<Kept>();
        Steps(1);
        Assert.Same(root, Show<Kept>().UIPrefab);
    }

    sealed class Part(SceneObject root) : ISubUI(root, enableFadeIn: true, enableFadeOut: true);

    [Fact]
    public void A_part_of_a_window_fades_in_and_out_and_reports_its_state()
    {
        var root = new SceneObject("Part", NewCanvas().Transform);
        var states = "";
        API.Event.Add(EventDefine.PartState_Change, e => states += $"{(ISubUI.StatusEnum)e.data!.GetInt(1)} ");
        var part = new Part(root);
        part.Open(null);
        Steps(6);
        Assert.InRange(root.Get<CanvasGroup>()!.Alpha, 0.1f, 0.9f);
        Steps(20);
        part.Close();
        // Close starts the fade-out, so the part stays active until the fade has ended some frames
        // later.
        Assert.True(part.Active);
        Steps(25);
        Assert.Equal((false, "Started Running Stoped "), (part.Active, states));
    }

    [Fact]
    public void A_framed_window_publishes_its_hints()
    {
        var panel = Show<Framed>();
        var heard = "";
        API.Event.Add(EventDefine.Dialogue_Text, e => heard = e.data!.GetString(0));
        panel.Say("A", anew: true);
        panel.Say("B");
        panel.Say("");
        // The handler overwrites what it heard, so this is the last published text: "A" starts
        // anew, "B" follows on a new line, and the empty text adds nothing.
        Assert.Equal("A\nB", heard);
        panel.SetTitle("Port");
        Assert.Equal("Port", panel.GetChild<Label>("FF/Title/Text")!.Text);
        Assert.NotNull(panel.FFRectTrans);
    }

    [Fact]
    public void A_closed_window_service_removes_its_window_and_event_handlers()
    {
        ServiceClasses.Add(typeof(PlainService));
        // Counted before the first opening, so each round can prove that closing took the
        // service's own handler away.
        var handlers = API.Event.Count;
        for (var i = 0; i < 2; i++)
        {
            API.UIService.Open<PlainService>();
            Steps(3);
            var service = API.UIService.Running<PlainService>()!;
            API.Event.Send(EventDefine.Dialogue_Text);
            // Nothing here clears Heard, so the second round passes only with a fresh service
            // whose handler ran once.
            Assert.Equal("text ", service.Heard);
            Helper
                .GUI.GetPanel<Plain>()!
                .DispatchEvent(
                    new Ordovan.Launch.Event.UIEvent(Ordovan.Launch.Event.DispatchEventDefine.UIEVENT_CLOSE)
                );
            Assert.Null(API.UIService.Running<PlainService>());
            Assert.Equal((false, handlers), (Helper.GUI.HasPanel<Plain>(), API.Event.Count));
        }
        Assert.False(API.UIService.Back());
    }
}
