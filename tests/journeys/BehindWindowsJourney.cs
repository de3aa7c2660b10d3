/// <summary>Tests that taps and the Escape key reach the window on top, and nothing behind it.</summary>
public sealed class BehindWindowsJourney : ServerJourney
{
    static readonly string[] scene = ["MainPanel", "MainCityPanel", "HeadInfoPanel"];

    [Fact]
    public void No_tap_reaches_what_lies_behind_a_window()
    {
        BeginNewRole();
        var open = new List<string>();
        EveryWindow.Open(Player, [], window =>
        {
            if (SceneView.Find(window.Name)?.Get<CView>() is not { Disable_WorldMap: true })
                return;
            const int steps = 12;
            var reached = Enumerable
                .Range(1, steps - 1)
                .SelectMany(x => Enumerable.Range(1, steps - 1).Select(y => (x, y)))
                .Select(at => NameOfTop(Pointers.At(new(Screen.Width * at.x / steps, Screen.Height * at.y / steps))))
                .Where(static name => name is null || scene.Contains(name))
                .ToHashSet();
            if (reached.Count > 0)
                open.Add($"{window.Name}: {string.Join(", ", reached.Select(static name => name ?? "the scene"))}");
        });
        Assert.True(open.Count == 0, "Taps reach the scene behind these windows:\n" + string.Join('\n', open));
    }

    [Fact]
    public void A_tap_beside_a_window_closes_it_unless_something_is_typed_there()
    {
        const string beside = "4,300";
        BeginNewRole();
        API.UIService.Open<InformPlayerPanelService>(new InformPlayerPanelService.Arguments("Bert", "Let me in"));
        Player.Tap("InformPlayerPanel/CInputField");
        Player.Type("He stole my horse");
        Player.Tap(beside);
        Player.Wait(0.5);
        Assert.NotNull(SceneView.Find("InformPlayerPanel"));
        Player.Tap("InformPlayerPanel/CInputField");
        Player.Do("key ctrl+a");
        Player.Do("key backspace");
        Player.Tap(beside);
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
        Assert.Equal((null, null), (SceneView.Find("RewardPanel"), SceneView.Find("QQExitPanel")));
        Player.Do("key escape");
        Player.Until("QQExitPanel");
    }

    static string? NameOfTop(SceneObject? hit)
    {
        for (var at = hit?.Transform; at is not null; at = at.Parent)
            if (at.Owner.Get<CView>() is not null)
                return at.Owner.Name.Replace("(Clone)", "");
        return null;
    }
}
