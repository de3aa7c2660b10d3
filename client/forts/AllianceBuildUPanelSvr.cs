namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that upgrades a building of the alliance, or builds the one that was chosen in
/// <see cref="AllianceBuildPanel"/>.
/// </summary>
public sealed partial class AllianceBuildUPanelSvr : FortWorkService<AllianceBuildUPanel>
{
    /// <summary>The building that the window is about, and its tile.</summary>
    public sealed record Arguments(IntVector2 Place, CityType Kind, bool IsNew = false);

    bool isNew;

    protected override EAllianceRight? Right =>
        isNew ? EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD : EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        isNew = arguments.IsNew;
        if (!isNew)
        {
            FollowFort(arguments.Place);
            return;
        }
        FollowNewFort(arguments.Kind);
        Receive<NewFort>(FortAnswers.SC_SUB_MSG_BUILD_FORT, fort =>
        {
            if (new IntVector2(fort.X, fort.Y) != arguments.Place)
                return;
            API.UIService.Close(this);
            API.UIService.Close<AllianceBuildPanelService>();
        });
    }

    protected override void OnPanel(AllianceBuildUPanel panel)
    {
        // The button stays disabled until the server refuses the order, or the window closes because the building has
        // begun.
        panel.On<BuildFort>(AllianceBuildUPanel.CLICK_BUILDING_ALLIANCE, fort =>
            SingleRequest.Send(
                panel.BuildButton,
                () => fort,
                () => Helper.Net.Send(FortOrders.CS_SUB_MSG_BUILD_FORT, fort)
            )
        );
        panel.On<FortOrders>(AllianceBuildUPanel.CLICK_UPGRADE, order => SendOrder(panel.UpgradeButton, order));
    }

    protected override void Show(AllianceBuildUPanel panel, FortWork work) => panel.Show(work);
}
