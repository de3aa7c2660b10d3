namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's settings, the logout, and the repair functions.</summary>
public sealed class SystemSettingPanelService : WindowService<SystemSettingPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        FollowNotices();
        // A reconnect replaces the NoticeDataService, but this window stays open.
        Listen(API.Role.Back, FollowNotices);
    }

    /// <summary>Shows the list of notifications, and updates it when it changes.</summary>
    void FollowNotices()
    {
        Listen(API.DataService.Running<NoticeDataService>()?.Changed, () => Shown?.ShowNotices());
        Shown?.ShowNotices();
    }

    protected override void OnPanel(SystemSettingPanel panel)
    {
        panel.On(SystemSettingPanel.REPAIR_GAME_DATA, static () =>
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UI_SystemSetting_20"), // "Delete everything that was downloaded, and your…"
                MessageBoxType.OK_CANCEL,
                static _ => RepairAll(),
                titleContent: "UI_Repair"
            )
        );
        panel.On<DAutoRepairInfo>(SystemSettingPanel.REPAIR, row => Repairs.Ask(row, () => API.UIService.Close(this)));
    }

    /// <summary>
    /// Deletes the downloaded resources, and the private messages, pub conversations and map data that are saved on
    /// this device. Then quits. The next start downloads the resources again.
    /// </summary>
    static void RepairAll()
    {
        BundleHelper.ClearLocalCacheAB();
        foreach (var file in new string[] { "version.ini", "localfile.files" })
            BundleHelper.DeleteFile(LaunchInfo.GetAssetbundletPath(file));
        new LocalSecretMsg().ClearLocalData();
        API.Quit();
    }
}
