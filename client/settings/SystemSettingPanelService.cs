namespace Ordovan.GameLogic.Service;

/// <summary>The player's settings, and the way out of the game or of a broken state.</summary>
public sealed class SystemSettingPanelService : WindowService<SystemSettingPanel>
{
    protected override void OnPanel(SystemSettingPanel panel)
    {
        panel.AddEventListener(SystemSettingPanel.REPAIR_GAME_DATA, static _ =>
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_SystemSetting_20"), MessageBoxType.OK_CANCEL, static _ => RepairAll()));
        panel.On(SystemSettingPanel.REPAIR, data => { if (data.GetObject(0) is DAutoRepairInfo row) Repairs.Ask(row, () => API.UIService.Close(this)); });
    }

    /// <summary>The next start fetches everything anew.</summary>
    static void RepairAll()
    {
        BundleHelper.ClearLocalCacheAB();
        foreach (var file in (string[])["version.ini", "localfile.files"]) BundleHelper.DeleteFile(LaunchInfo.GetAssetbundletPath(file));
        new LocalSecretMsg().ClearLocalData();
        API.Quit();
    }
}
