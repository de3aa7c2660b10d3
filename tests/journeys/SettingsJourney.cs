using VexaEngine.UI.Extends;

/// <summary>What the player sets holds at once and after he comes back.</summary>
public sealed class SettingsJourney : ServerJourney
{
    [Fact]
    public void Music_is_turned_off_and_the_player_logs_out()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel");
        Player.Wait(0.6);
        Picture("settings");
        Assert.True(API.Setting.MusicState);
        Player.Tap("SystemSettingPanel/GameSetting/ScrollView/Viewport/Content/Music/TroggleMusic");
        Assert.False(API.Setting.MusicState);
        Player.Tap("SystemSettingPanel/TabGroup/TabView");
        Player.Wait(0.3);
        Picture("settings-picture");
        Player.Tap("SystemSettingPanel/btnLogOut");
        Player.Until("LoginPanel");
        Player.Wait(1);
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel/btnRepair");
        Player.Wait(0.6);
        Picture("settings-login");
        Assert.False(SceneView.Find("SystemSettingPanel/GameSetting/ScrollView/Viewport/Content/Music/TroggleMusic")!.Get<CToggle>()!.isOn);
    }

    /// <summary>No device of this build can be told of events, so its page is opened here by hand.</summary>
    [Fact]
    public void A_notice_is_switched_off()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        Server.Loop.Ask(() => Notices.Add(("notice id", 1), ("state", 0)));
        Player.Until(static () => API.DataService.Get<NoticeDataService>()!.GetNoticaData().Count == 1, "The player hears of no notices");
        API.UIService.Open<SystemSettingPanelService>();
        Player.Until("SystemSettingPanel/GameSetting");
        var panel = Helper.GUI.GetPanel<SystemSettingPanel>()!;
        panel.TabState = SystemSettingPanel.Tab.Notice;
        new NoticeSetSubUI(panel.GetChild("NoticeSetting")!).Fill(API.DataService.Get<NoticeDataService>()!.GetNoticaData());
        Player.Wait(0.6);
        Picture("settings-notices");
        Player.Tap("NoticeSetSubUIScrollItem/Toggle");
        Player.Until(() => Server.Loop.Ask(() => Notices.Rows[0].Int("state") == 1), "The choice does not arrive");
    }

    Table Notices => Server.World.Players.Single().Thing.Table("push_event_rec");
}
