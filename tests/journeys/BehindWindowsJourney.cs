/// <summary>Tests that taps and the Escape key reach the window on top, and nothing behind it.</summary>
public sealed class BehindWindowsJourney : ServerJourney
{
    /// <summary>
    /// A point whose nearest window is one of these counts as a tap that got through, just like a
    /// point with no window at all.
    /// </summary>
    static readonly string[] scene = ["MainPanel", "MainCityPanel", "HeadInfoPanel"];

    [Fact]
    public void No_tap_reaches_what_lies_behind_a_window()
    {
        BeginNewRole();
        // Failures are collected rather than asserted one by one, so a single run names all the
        // windows that let taps through.
        var uncovered = new List<string>();
        EveryWindow.Open(Player, [], window =>
        {
            // Windows that are not found under their name, or that leave Disable_WorldMap off, are
            // not held to this rule.
            if (SceneView.Find(window.Name)?.Get<CView>() is not { Disable_WorldMap: true })
                return;
            // Try points in a grid over the whole screen.
            const int steps = 12;
            // With 12 steps, x and y run from 1 to 11, which gives 121 points and leaves out the
            // screen's edges.
            var windowsAtPoints =
                from x in Enumerable.Range(1, steps - 1)
                from y in Enumerable.Range(1, steps - 1)
                select NameOfTop(Pointers.At(new(Screen.Width * x / steps, Screen.Height * y / steps)));
            var reached = windowsAtPoints.Where(static name => name is null || scene.Contains(name)).ToHashSet();
            if (reached.Count > 0)
                uncovered.Add(
                    $"{window.Name}: {string.Join(", ", reached.Select(static name => name ?? "the scene"))}"
                );
        });
        Assert.True(
            uncovered.Count == 0,
            "Taps reach the scene behind these windows:\n" + string.Join('\n', uncovered)
        );
    }

    [Fact]
    public void A_tap_beside_a_window_closes_it_unless_something_is_typed_there()
    {
        const string besideWindow = "4,300";
        BeginNewRole();
        API.UIService.Open<InformPlayerPanelService>(new InformPlayerPanelService.Arguments("Bert", "Let me in"));
        Player.Tap("InformPlayerPanel/CInputField");
        Player.Type("He stole my horse");
        Player.Tap(besideWindow);
        // A window that wrongly closes gets time to disappear; without the wait, the next check
        // could pass too early.
        Player.Wait(0.5);
        Assert.NotNull(SceneView.Find("InformPlayerPanel"));
        Player.Tap("InformPlayerPanel/CInputField");
        // Once the typed text is selected and deleted, the same tap beside the window must close
        // it.
        Player.Do("key ctrl+a");
        Player.Do("key backspace");
        Player.Tap(besideWindow);
        Player.UntilGone("InformPlayerPanel");
    }

    [Fact]
    public void Escape_closes_a_reward_before_it_asks_to_leave_the_game()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        API.CommonUI.Award!.ShowAwardPanel(new Dictionary<string, int> { ["Copper"] = 5 });
        Player.Until("RewardPanel");
        Player.Do("key escape");
        Player.Wait(0.1);
        // The first key press must close the reward without also bringing up the question about
        // leaving.
        Assert.Equal((null, null), (SceneView.Find("RewardPanel"), SceneView.Find("QQExitPanel")));
        Player.Do("key escape");
        Player.Until("QQExitPanel");
    }

    /// <summary>Returns the name of the window to which an object belongs, or null if there is none.</summary>
    static string? NameOfTop(SceneObject? hit)
    {
        // The search climbs from the hit object itself to the nearest CView, and a null hit skips
        // the loop.
        for (var at = hit?.Transform; at is not null; at = at.Parent)
            if (at.Owner.Get<CView>() is not null)
                return at.Owner.Name.Replace("(Clone)", "");
        return null;
    }
}
