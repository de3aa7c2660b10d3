namespace Ordovan.GameLogic.Service;

/// <summary>Gives a building of the alliance an effect for a while, paid with alliance orders. Needs the building's tile.</summary>
/// <param name="ask">How it stands.</param>
/// <param name="answer">Tells it.</param>
/// <param name="choose">Begins an effect.</param>
public abstract class WarSelPanelService<TPanel>(Order ask, Answer answer, Order choose) : AllianceWindowService<TPanel> where TPanel : WarSelPanel, new()
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int mFortPosX, mFortPosY;

    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        (mFortPosX, mFortPosY) = (varStore!.GetInt(0), varStore.GetInt(1));
        Receive(answer, args => Shown?.OnInfo(args));
        FollowOrders(Ask);
        About(mFortPosX, mFortPosY, Ask);
        Request(Ask);

        void Ask() => Helper.Net.Send(ask, mFortPosX, mFortPosY);
    }

    protected override void OnPanel(TPanel panel) => panel.On(WarSelPanel.SEL_WAR_WARN_ITEM, chosen =>
    {
        Helper.Net.Send(choose, chosen.GetInt(0), mFortPosX, mFortPosY);
        // The card of the building shows it.
        Helper.Net.Send(ask, mFortPosX, mFortPosY);
        API.UIService.Close(this);
    });
}

/// <summary>For the armies that set out from there.</summary>
public sealed class WarFortSelPanelService() : WarSelPanelService<WarFortSelPanel>(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO,
    S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO, C2SWarFortSubMsg.C2SWF_SELECT_EFFECT);

/// <summary>For those who defend the land round it.</summary>
public sealed class WarWarnSelPanelService() : WarSelPanelService<WarWarnSelPanel>(BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO,
    S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO, BeaconOrders.Choose);
