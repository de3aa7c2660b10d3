namespace Ordovan.GameLogic.Service;

/// <summary>
/// The remedies for a stuck map, army or city, which players can start in the settings and have to confirm first.
/// </summary>
public static class Repairs
{
    /// <summary>Asks the player to confirm a repair, and starts it.</summary>
    /// <param name="onConfirm">Called before the repair, if the player agrees.</param>
    public static void Ask(DAutoRepairInfo row, Action onConfirm)
    {
        (string Question, Action Start)? repair = row.ID switch
        {
            RepairPanelCell.RegionVersions => ("UI_SystemSetting_34", ForgetRegions), // "Clear the stored map and…"
            RepairPanelCell.Armies => ("UI_SystemSetting_35", DisbandArmies), // "Disband all armies? Those away from…"
            RepairPanelCell.Wander => (CityConvertService.WanderQuestion, CityConvertService.Wander),
            _ => null,
        };
        if (repair is not { } chosen)
            return;
        // Armies that are away lose a share of their soldiers, as in any retreat. The question about the armies names
        // it.
        var question = API.Text.GetUIString(
            chosen.Question,
            API.Text.GetGameConfigString(ArmyRules.WithdrawalLossSetting)
        );
        API.CommonUI.ShowMsgBox(
            question,
            MessageBoxType.OK_CANCEL,
            _ =>
            {
                onConfirm();
                chosen.Start();
            },
            titleContent: row.Name
        );
    }

    /// <summary>
    /// Deletes the stored data about the land and returns to the login screen. The server sends the data again after
    /// the next login.
    /// </summary>
    static void ForgetRegions() =>
        Unsaved.Leave(static () =>
        {
            QFileUtils.DeleteDir(LocalPathDefine.mLocalRegionVersionPath, onlyDir: true);
            QFileUtils.DeleteDir(LocalPathDefine.mNewLocalRegionVersionPath, onlyDir: true);
            LoginSceneService.Return();
        });

    /// <summary>Disbands all armies, although the repair is called "Call all armies home".</summary>
    static void DisbandArmies() => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED);
}
