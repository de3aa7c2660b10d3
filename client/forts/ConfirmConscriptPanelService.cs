namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that refills the soldiers of all armies in a fort for one alliance order. Its arguments are the fort's x
/// and y.
/// </summary>
public sealed class ConfirmConscriptPanelService : AllianceWindowService<ConfirmConscriptPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    const int NeedAt = 3;
    const int OrdersAt = 4;

    int mPosX;
    int mPosY;
    int need = -1;

    /// <summary>
    /// How many soldiers were missing when the player gave the order, or null. Once fewer are missing, it has been
    /// carried out.
    /// </summary>
    int? before;

    protected override void OnStart(VarStore? varStore)
    {
        mPosX = varStore?.GetInt(0) ?? 0;
        mPosY = varStore?.GetInt(1) ?? 0;
        Receive(S2CWarFortSubMsg.S2CWF_QUERY_RECRUIT_INFO, args =>
        {
            if (args.GetCount() <= OrdersAt)
                return;
            need = args.GetInt(NeedAt);
            var done = before is { } then && need < then;
            before = null;
            if (done)
                OnDone();
            else
                Shown?.UpdateUI(need, args.GetInt(OrdersAt));
        });
        FollowOrders(Ask);
        FollowBuilding(mPosX, mPosY);
        Request(Ask);
    }

    void Ask() => Helper.Net.Send(C2SWarFortSubMsg.C2SWF_QUERY_GROUP_RECRUIT_INFO, mPosX, mPosY);

    protected override void OnPanel(ConfirmConscriptPanel panel) =>
        panel.On(ConfirmConscriptPanel.ConfirmConscriptEvent, () =>
        {
            before = need;
            Spending.Send(
                panel.SureButton,
                () => before,
                () => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, mPosX, mPosY)
            );
            Ask();
        });

    void OnDone()
    {
        API.UIService.Close(this);
        API.UIService.Running<ChooseFortPanelService>()?.QueryAllFortInfo();
        API.UIService.Running<AllianceFortMainPanelService>()?.Query();
    }
}
