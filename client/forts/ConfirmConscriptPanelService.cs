namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that fills up all armies in a fort with soldiers, for one alliance order. Its argument is the fort's
/// position.
/// </summary>
public sealed class ConfirmConscriptPanelService : AllianceWindowService<ConfirmConscriptPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int mPosX;
    int mPosY;
    MapPoint Fort => new() { X = mPosX, Y = mPosY };

    int missingSoldiers = ConfirmConscriptPanel.Unknown;

    /// <summary>
    /// The number of missing soldiers when the player gave the order, or null. The server only answers with a message
    /// to the player, so the window takes a smaller number as the sign of success.
    /// </summary>
    int? missingWhenOrdered;

    protected override void OnStart(VarStore? varStore)
    {
        (mPosX, mPosY) = varStore?.Get<IntVector2>() ?? default;
        Receive<FortRecruits>(S2CWarFortSubMsg.S2CWF_QUERY_RECRUIT_INFO, recruits =>
        {
            missingSoldiers = recruits.MissingSoldiers;
            var isDone = missingSoldiers < missingWhenOrdered;
            missingWhenOrdered = null;
            if (isDone)
                OnFilled();
            else
                Shown?.UpdateUI(missingSoldiers, recruits.Orders);
        });
        FollowAllianceOrders(RequestInfo);
        FollowBuilding(mPosX, mPosY);
        Request(RequestInfo);
    }

    void RequestInfo() => Helper.Net.Send(C2SWarFortSubMsg.C2SWF_QUERY_GROUP_RECRUIT_INFO, Fort);

    protected override void OnPanel(ConfirmConscriptPanel panel) =>
        panel.On(ConfirmConscriptPanel.ConfirmConscriptEvent, () =>
        {
            missingWhenOrdered = missingSoldiers;
            SingleRequest.Send(
                panel.SureButton,
                () => missingWhenOrdered,
                () => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, Fort)
            );
            RequestInfo();
        });

    void OnFilled()
    {
        API.UIService.Close(this);
        API.UIService.Running<ChooseFortPanelService>()?.QueryAllFortInfo();
        API.UIService.Running<AllianceFortMainPanelService>()?.Query();
    }
}
