/*
 * Opens the main screen over the map and uses it as a player would, in windows of several sizes
 * and shapes. The tests begin with OpenMap, because Hud and Seen need the main panel to exist.
 * Seen sums up what a tap can change on the screen, and TapEachButton compares it before and after
 * each tap. The other tests check where gains land and when tooltips appear.
 */
using System.Numerics;

/// <summary>A player uses the main screen.</summary>
public sealed class HudJourney() : Journey("--size", "2560x1440")
{
    static SceneObject Hud => Helper.GUI.GetPanel<MainPanel>()!.UIPrefab!;

    void OpenMap()
    {
        BeginNewRole();
        API.Event.Send(EventDefine.Scene_Switch, VarStores.Of(SceneType.MainScene));
        Player.Until(() => Helper.GUI.GetPanel<MainPanel>()?.IsShow() == true, "The main screen did not open");
    }

    /// <summary>
    /// Only waits for the width, so a call that changed just the height would return without
    /// waiting. The calls in these tests each change the width.
    /// </summary>
    void Resize(int width, int height)
    {
        Screen.Resize(width, height, full: false);
        Player.Until(() => Screen.Width == width, "The window did not change its size");
    }

    [Fact]
    public void Every_button_can_be_reached_and_answers()
    {
        OpenMap();
        Picture("hud-large");
        Resize(1280, 720);
        Picture("hud");
        Resize(960, 540);
        Picture("hud-small");

        TapEachButton();
        GoToTheCityAndBack();
    }

    void TapEachButton()
    {
        // Leave out the collapsed list of cities, and the buttons that lead into the city, because that is another
        // scene. The first tasks lead there, too.
        var buttons = new List<CButton>();
        Hud.ListBelow(buttons);
        buttons.RemoveAll(static button => button.Owner.Name is "Button" or "CityButton" or "bg");
        // Guards the loop below, which would pass without testing anything if the list were empty.
        Assert.InRange(buttons.Count, 20, 60);
        foreach (var button in buttons)
        {
            var before = Seen;
            Hand.Tap(button.Owner);
            Player.Wait(0.15);
            // The tuples are compared value by value, so one difference is enough, such as one
            // more open window or a new tip.
            Assert.True(Seen != before, $"{button.Owner.Name} does nothing");
            Player.CloseAllWindows();
            // A question that stayed open would already count in the next round's first look. A
            // button that asks something too would then seem to do nothing.
            if (Helper.GUI.TryGetShowPanel<MessagePanel>(out var question))
                question.OnClickClose();
            // Close the tip, because the next button may show the same text.
            if (API.CommonUI.SystemTips?.Status == ServiceBaseManager.Running)
                API.CommonUI.SystemTips.Stop();
        }
        Hand.Tap(buttons[0].Owner);
        Picture("hud-answer");
        API.UIService.Back();
    }

    void GoToTheCityAndBack()
    {
        Resize(1280, 720);
        Player.Tap("MinMap/Buttons/Image");
        Player.Until(static () => Seen.Cities == 0, "The list of cities did not close");
        Player.Tap("MainPanel/RightBottomPart/CityButton");
        // Waits for the scene and the panel, because the same button is tapped again for the way
        // back.
        Player.Until(
            () => In(SceneType.MainCityScene) && Helper.GUI.TryGetShowPanel<MainPanel>(out _),
            "The city did not open"
        );
        Picture("hud-city");
        Player.Tap("MainPanel/RightBottomPart/CityButton");
        Player.Until(
            () => In(SceneType.MainScene) && Helper.GUI.TryGetShowPanel<MainPanel>(out _),
            "The map did not come back"
        );
        Picture("hud-back");
        // The list was closed before the trip, and must still be closed after two changes of
        // scene.
        Assert.Equal(0, Seen.Cities);
    }

    [Fact]
    public void Gains_fly_to_their_counters_in_windows_of_any_shape()
    {
        OpenMap();
        (object What, string Counter)[] counters =
        [
            (0, "Role/Head"),
            (1, "Resources/0"),
            (8, "Resources/Gold"),
            (11, "Resources/Damon"),
            (5, "BagButton"),
            ("Mail", "MailButton"),
        ];
        foreach (var (width, height, fromRight) in new (int, int, bool)[] { (1680, 720, false), (1280, 960, true) })
        {
            Canvases.IsRightToLeft = fromRight;
            Resize(width, height);
            // The game normally calls this at the next change of scene.
            Helper.GUI.GetPanel<MainPanel>()!.UpdateScreenResolution();
            Player.Wait(0.3);
            // ToArray is needed because Select runs anew for each loop. Without it, the second
            // loop would measure fresh objects that have never flown.
            var won = counters.Select(static _ => new SceneObject("Won", Hud.Transform)).ToArray();
            foreach (var (thing, (what, _)) in won.Zip(counters))
                new FlyEffect().ToCounter(thing, what, toScale: 1);
            Player.Wait(1.5);
            // A gain has landed if its middle is less than 20 away from the middle of its counter.
            foreach (var (thing, (what, counter)) in won.Zip(counters))
                Assert.True(
                    Vector2.Distance(Hand.Middle(thing), Hand.Middle(SceneView.Find(counter)!)) < 20,
                    $"{what} flies past {counter} at {width} x {height}"
                );
        }
    }

    [Fact]
    public void Buttons_without_text_show_a_tooltip()
    {
        const string sign = "MinMap/Buttons/btnSwitchDisplay";
        const string plate = "HintPlate/Text";
        const string emptySpot = "900,700";
        OpenMap();
        Player.Do("point " + sign);
        // The tooltip must not appear at once, but only after the pointer has rested for a while.
        Assert.Null(SceneView.Find(plate));
        Player.Until(plate);
        Picture("hud-hint");
        // The tooltip disappears when the button is pressed.
        Player.Tap(sign);
        Player.Wait(1);
        Assert.Null(SceneView.Find(plate));
        // After a press, the tooltip stays away while the pointer remains on the button. It must
        // leave and come back before the tooltip shows again.
        Player.Do("point " + emptySpot);
        Player.Do("point " + sign);
        Player.Until(plate);
    }

    /// <summary>
    /// Cities is the vertical scale of the list of cities, which is 0 when the list is collapsed.
    /// Tips counts the tips that are playing, so a second tip also makes a difference while the
    /// first still shows.
    /// </summary>
    static (int Windows, int Tips, bool Map, float Cities, bool Question) Seen =>
        (
            Helper.GUI.GetCurrentShowPanles().Count,
            Helper.GUI.TryGetShowPanel<SystemTipsPanel>(out var tips) ? tips.PlayingCount : 0,
            SceneView.Find("MainPanel/RightTopPart/worldnode/MinMap/Map") is not null,
            Hud.Transform.Find("RightTopPart/worldnode/MinMap/Fav")!.LocalScale.Y,
            Helper.GUI.TryGetShowPanel<MessagePanel>(out _)
        );
}
