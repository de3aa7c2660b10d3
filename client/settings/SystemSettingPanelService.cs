namespace Ordovan.GameLogic.Service;

/// <summary>The player's settings, and the way out of the game or of a broken state.</summary>
public sealed class SystemSettingPanelService : WindowService<SystemSettingPanel>
{
    protected override void OnPanel(SystemSettingPanel panel)
    {
        panel.AddEventListener(SystemSettingPanel.REPAIR_GAME_DATA, static _ =>
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UISetting_RepairAll"), MessageBoxType.OK_CANCEL, static _ => RepairAll()));
        panel.On(SystemSettingPanel.REPAIR, data => { if (data.GetObject(0) is DAutoRepairInfo row) Repair(row); });
    }

    /// <summary>The next start fetches everything anew.</summary>
    static void RepairAll()
    {
        BundleHelper.ClearLocalCacheAB();
        foreach (var file in (string[])["version.ini", "localfile.files"]) BundleHelper.DeleteFile(LaunchInfo.GetAssetbundletPath(file));
        new LocalSecretMsg().ClearLocalData();
        API.Quit();
    }

    void Repair(DAutoRepairInfo row)
    {
        (string Question, Action Do)? way = row.ID switch
        {
            RepairPanelCell.RegionVersions => ("UI_SystemSetting_34", ForgetRegions),
            RepairPanelCell.Armies => ("UI_SystemSetting_35", DismissArmies),
            RepairPanelCell.Wander => ("UI_VargantTips01", Wander),
            _ => null,
        };
        if (way is { } found) API.CommonUI.ShowMsgBox(API.Text.GetUIString(found.Question), MessageBoxType.OK_CANCEL, _ =>
        {
            API.UIService.Close(this);
            found.Do();
        });
    }

    /// <summary>What is known of the land is told again after the next login.</summary>
    static void ForgetRegions()
    {
        QFileUtils.DeleteDir(LocalPathDefine.mLocalRegionVersionPath, true);
        QFileUtils.DeleteDir(LocalPathDefine.mNewLocalRegionVersionPath, true);
        API.Setting.BackToLogin();
    }

    static void DismissArmies()
    {
        const int dismissAll = 17;
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT, VarStores.Of(dismissAll));
    }

    static void Wander()
    {
        const int wanderMain = 8;
        if (API.DataService.Running<CityInfoService>() is { } cities) cities.EnableMoveToMainCityWhenChange = true;
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_MIGRATION, VarStores.Of(wanderMain));
    }
}
