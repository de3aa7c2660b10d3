namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player start a temporary effect of an alliance building. The alliance pays for it with its
/// currency "orders". The window's arguments are the building's x and y.
/// </summary>
/// <param name="ask">The request for the building's state.</param>
/// <param name="start">The order to start an effect, which is a <see cref="StartWarEffect"/>.</param>
public abstract class WarSelPanelService<TPanel>(Order ask, Order start) : AllianceWindowService<TPanel>
    where TPanel : WarSelPanel, new()
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int mFortPosX;
    int mFortPosY;

    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 1 && base.Start(varStore);

    /// <summary>Subscribes to the state of the building, and shows it.</summary>
    protected abstract void ReceiveState();

    protected override void OnStart(VarStore? varStore)
    {
        mFortPosX = varStore!.GetInt(0);
        mFortPosY = varStore.GetInt(1);
        ReceiveState();
        FollowAllianceOrders(Ask);
        FollowBuilding(mFortPosX, mFortPosY, Ask);
        Request(Ask);
    }

    void Ask() => Helper.Net.Send(ask, mFortPosX, mFortPosY);

    protected override void OnPanel(TPanel panel) => panel.On<int>(WarSelPanel.SEL_WAR_WARN_ITEM, effect =>
        {
            Helper.Net.Send(
                start,
                new StartWarEffect
                {
                    Effect = effect,
                    X = mFortPosX,
                    Y = mFortPosY,
                }
            );
            // The building's card shows the effect, so ask for the new state.
            Ask();
            API.UIService.Close(this);
        });
}

/// <summary>The window with the effects of a war fort, which help the armies that set out from it.</summary>
public sealed class WarFortSelPanelService()
    : WarSelPanelService<WarFortSelPanel>(
        C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO,
        C2SWarFortSubMsg.C2SWF_SELECT_EFFECT
    )
{
    protected override void ReceiveState() =>
        Receive<WarFortEffect>(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO, state =>
            Shown?.ShowState(state.Orders, state.Cooldown, state.StartedAt)
        );
}

/// <summary>The window with the effects of a beacon, which help the defenders of the land around it.</summary>
public sealed class WarWarnSelPanelService()
    : WarSelPanelService<WarWarnSelPanel>(BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO, BeaconOrders.Choose)
{
    protected override void ReceiveState() =>
        Receive<BeaconEffect>(S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO, state =>
            Shown?.ShowState(state.Orders, state.Cooldown, state.StartedAt)
        );
}
