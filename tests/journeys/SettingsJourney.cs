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
}
