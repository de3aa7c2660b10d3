/// <summary>A player's settings take effect immediately, and are still there after the next login.</summary>
public sealed class SettingsJourney : ServerJourney
{
    /// <summary>
    /// Ends with a slash, because the tests append the path of a single switch to it.
    /// </summary>
    const string Switches = "SystemSettingPanel/GameSetting/ScrollView/Viewport/Content/";
    const string Notice = "NoticeSetSubUIScrollItem/Toggle";

    /// <summary>
    /// Relies on music being on for a new role. The last check reads the switch in a window opened
    /// after the logout, so it shows that the choice outlived the session.
    /// </summary>
    [Fact]
    public void Music_is_turned_off_and_the_player_logs_out()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel");
        Picture("settings");
        Assert.True(API.Setting.MusicState);
        Player.Tap(Switches + "Music/TroggleMusic");
        Assert.False(API.Setting.MusicState);
        // The colours fill the areas inside of the borders, so turning them on must turn the borders on, too.
        Player.Tap(Switches + "AreaLine/TroggleAreaLine");
        // The tap has just turned the borders off, and the colours must be off with them. The next
        // tap can then show that the colours bring the borders back.
        Assert.False(API.Setting.RegionColor);
        Player.Tap(Switches + "HighlightAdsTile/Toggle");
        Assert.True(API.Setting.RegionColor);
        Assert.True(IsOn(Switches + "AreaLine/TroggleAreaLine"));
        Player.Tap("SystemSettingPanel/TabGroup/TabView");
        Picture("settings-picture");
        Player.Tap("SystemSettingPanel/btnLogOut");
        Player.Until("LoginPanel");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel/btnRepair");
        Picture("settings-login");
        Assert.False(IsOn(Switches + "Music/TroggleMusic"));
    }

    /// <summary>
    /// Dismisses the armies once through the window, then opens the page again to see that the
    /// button is locked.
    /// </summary>
    [Fact]
    public void Stuck_armies_can_be_dismissed_in_the_settings()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Tap("SystemSettingPanel/TabGroup/TabRepair");
        Picture("settings-repair");
        // The row is found by its position among the children of the list, so the order of the
        // rows must agree with RepairPanelCell.Armies.
        Hand.Tap(
            SceneView
                .Find("SystemSettingPanel/GameRepair/CondScroll/Content")!
                .Transform[RepairPanelCell.Armies]
                .Find("BtnOk")!
                .Owner
        );
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Picture("settings-repair-ask");
        Player.AnswerMessage("Yes");
        Player.Until(() => Server.Loop.Ask(() => !Armies.Led(Anna).Any()), "The armies were not dismissed");
        Picture("settings-repair-done");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Tap("SystemSettingPanel/TabGroup/TabRepair");
        // The page may not be built yet when this is first asked. A missing list counts as "not
        // yet" and the wait goes on.
        Player.Until(
            () =>
                SceneView.Find("SystemSettingPanel/GameRepair/CondScroll/Content") is { } list
                && !list.Transform[RepairPanelCell.Armies].Find("BtnOk")!.Owner.Get<CButton>()!.Interactable,
            "The armies can be dismissed a second time"
        );
        Picture("settings-repair-again");
    }

    /// <summary>
    /// Opens the page for notifications directly, because the window has no button for it in this edition.
    /// </summary>
    [Fact]
    public void A_notice_is_switched_off()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        // The notices come from the server, so the page is opened only once there is something to
        // list.
        Player.Until(
            static () => API.DataService.Running<NoticeDataService>()!.GetNoticaData().Count > 0,
            "The list of notices did not arrive"
        );
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel/GameSetting");
        var panel = Helper.GUI.GetPanel<SystemSettingPanel>()!;
        panel.TabState = SystemSettingPanel.Tab.Notice;
        // The list follows changes on the server, even after a reconnect.
        Player.Cut();
        Player.Until(Notice);
        // State is true when a notice is off, so the toggle must show the opposite. The order
        // matters: the loop ends with the notice on, and the tap further down can then switch it
        // off.
        foreach (var isOff in new bool[] { true, false })
        {
            Server.Loop.Ask(() => Notices[^1].State = isOff);
            Player.Until(() => IsOn(Notice) != isOff, "The list did not follow the server");
        }
        Server.Loop.Ask(() => Notices[0].State = true);
        Picture("settings-notices");
        Player.Tap(Notice);
        // The toggle that is tapped belongs to the last row of the table, the same one that the
        // loop changed.
        Player.Until(() => Server.Loop.Ask(() => Notices[^1].State), "The choice did not reach the server");
        Player.Tap("SystemSettingPanel/NoticeSetting/ScrollView/Viewport/Content/OfficialNotice/Toggle");
        Assert.False(API.Setting.OfficialLeiSure);
    }

    /// <summary>
    /// Belongs to the server, so the test touches it only inside Server.Loop.Ask.
    /// </summary>
    Table<PushNotice> Notices => Anna.Role.PushNotices;
}
