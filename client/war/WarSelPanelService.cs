namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player start a temporary effect of an alliance building for alliance orders. Its arguments
/// are the building's x and y.
/// </summary>
/// <param name="ask">The request for the building's state.</param>
/// <param name="answer">The answer with that state.</param>
/// <param name="choose">The request to start an effect.</param>
public abstract class WarSelPanelService<TPanel>(Order ask, Answer answer, Order choose) : AllianceWindowService<TPanel>
    where TPanel : WarSelPanel, new()
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int mFortPosX;
    int mFortPosY;

    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        (mFortPosX, mFortPosY) = (varStore!.GetInt(0), varStore.GetInt(1));
        Receive(answer, args => Shown?.OnInfo(args));
        FollowOrders(Ask);
        FollowBuilding(mFortPosX, mFortPosY, Ask);
        Request(Ask);

        void Ask() => Helper.Net.Send(ask, mFortPosX, mFortPosY);
    }

    protected override void OnPanel(TPanel panel) => panel.On(WarSelPanel.SEL_WAR_WARN_ITEM, chosen =>
        {
            Helper.Net.Send(choose, chosen.GetInt(0), mFortPosX, mFortPosY);
            // The building's card shows the effect, so ask for the new state.
            Helper.Net.Send(ask, mFortPosX, mFortPosY);
            API.UIService.Close(this);
        });
}

/// <summary>Offers the effects of a war fort, which help the armies that set out from it.</summary>
public sealed class WarFortSelPanelService()
    : WarSelPanelService<WarFortSelPanel>(
        C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO,
        S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO,
        C2SWarFortSubMsg.C2SWF_SELECT_EFFECT
    );

/// <summary>Offers the effects of a beacon, which help the defenders of the land around it.</summary>
public sealed class WarWarnSelPanelService()
    : WarSelPanelService<WarWarnSelPanel>(
        BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO,
        S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO,
        BeaconOrders.Choose
    );
