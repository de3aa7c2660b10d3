namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that upgrades a building of the alliance, opened from the list of the alliance's places.
/// </summary>
public sealed class FortUpgradePanelService : FortWorkService<FortUpgradePanel>
{
    /// <summary>The building that the window is about.</summary>
    public sealed record Arguments(IntVector2 Place, string Name);

    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
            FollowFort(arguments.Place);
    }

    protected override void OnPanel(FortUpgradePanel panel)
    {
        panel.On(FortUpgradePanel.CLICK_UPGRADE, () => SendOrder(panel.Button, FortOrders.CS_SUB_MSG_FORT_LEVEL_UP));
        panel.On(FortUpgradePanel.CLICK_CANCELUPGRADE, () =>
            SendOrder(panel.Button, FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP)
        );
    }

    protected override void Show(FortUpgradePanel panel, FortWork work) => panel.Show(work);
}
