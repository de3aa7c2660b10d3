/// <summary>Windows as the player sees them, with data that only tests have.</summary>
public sealed class WindowsJourney : Journey
{
    T Open<T>()
        where T : IPanel, new()
    {
        Helper.GUI.ShowPanel<T>();
        return Shown<T>();
    }

    T Shown<T>()
        where T : IPanel
    {
        // A panel counts as open when it is fully faded in, with an alpha of 1. While any part of
        // the chain is missing, the comparison with null fails and the wait goes on.
        Player.Until(
            () => Helper.GUI.GetPanel<T>()?.UIPrefab?.Get<CanvasGroup>()?.Alpha == 1,
            $"{typeof(T).Name} did not open"
        );
        return Helper.GUI.GetPanel<T>()!;
    }

    [Fact]
    public void Windows_open_scroll_and_answer()
    {
        Player.Until(
            () => In(SceneType.LoginScene) && SceneObject.Find("GuideUIPanel(Clone)") is null,
            "The game did not start"
        );

        var armies = Open<SampleArmies>();
        Picture("armies");
        // Remembered because the switch may start on or off. One tap must turn it to the opposite.
        var defended = armies.Defend.isOn;
        const string listBottom = "640,560";
        const string listTop = "640,200";
        // Drags the list up by 360, so the first item shown must then be at least number 2.
        Player.Do($"drag {listBottom} {listTop}");
        Player.Do("tap ArmyPanel/AutoDefend/Troggle");
        Player.Wait(1);
        Assert.InRange(armies.List.itemTypeStart, 2, 20);
        Assert.Equal(!defended, armies.Defend.isOn);
        Picture("armies-scrolled");
        Helper.GUI.DestroyPanel<SampleArmies>();

        Open<SamplePortraits>();
        // Cells count from 0, so cell 2 is the third portrait. The quotes in the check below keep
        // a name such as Portrait 30 from matching.
        Player.TapCell("ChangePortraitPanel/Window/TopScrollRect", 2);
        Picture("portraits");
        Assert.Contains("\"Portrait 3\"", Player.Do("tree ChangePortraitPanel/Window/Preview"));

        API.UIService.OpenGround<UISelPanelService>();
        API.UIService.Running<UISelPanelService>()!
            .ShowSelPanel([
                new("March here", null),
                new("Scout this place", null, bRedPoint: true),
                new("Add to favourites", null),
            ]);
        // The service has already opened this window, so the test only waits for it and doesn't
        // call Open.
        Shown<UISelPanel>();
        Picture("selection");
        Player.Do("tap UISelPanel/btnClose");
        Assert.False(Helper.GUI.HasPanel<UISelPanel>());
    }
}
