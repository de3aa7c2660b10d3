namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player start a temporary effect of an alliance building. The alliance pays for it with its
/// currency "orders". The window's argument is the building's tile.
/// </summary>
/// <param name="kind">The kind of building.</param>
/// <param name="startOrder">The order to start an effect, which is a <see cref="StartWarEffect"/>.</param>
public abstract class WarSelPanelService<TPanel>(CityType kind, Order startOrder) : AllianceWindowService<TPanel>
    where TPanel : WarSelPanel, new()
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    int mFortPosX;
    int mFortPosY;

    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 0 && base.Start(varStore);

    /// <summary>Subscribes to the state of the building, and shows it.</summary>
    protected abstract void ReceiveState();

    protected override void OnStart(VarStore? varStore)
    {
        (mFortPosX, mFortPosY) = varStore!.Get<IntVector2>();
        ReceiveState();
        FollowAllianceOrders(RequestState);
        FollowBuilding(mFortPosX, mFortPosY, RequestState);
        Request(RequestState);
    }

    /// <summary>
    /// Asks through the service that also keeps the answer for the building's card, because it must know which building
    /// the answer is about.
    /// </summary>
    void RequestState() => API.DataService.Running<TileBuffDataSvr>()?.QueryTileBuff(mFortPosX, mFortPosY, kind);

    protected override void OnPanel(TPanel panel) => panel.On<int>(WarSelPanel.SEL_WAR_WARN_ITEM, effect =>
        {
            Helper.Net.Send(
                startOrder,
                new StartWarEffect
                {
                    Effect = effect,
                    X = mFortPosX,
                    Y = mFortPosY,
                }
            );
            // The building's card shows the effect, so ask for the new state.
            RequestState();
            API.UIService.Close(this);
        });
}
