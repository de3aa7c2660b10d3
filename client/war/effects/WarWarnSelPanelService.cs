namespace Ordovan.GameLogic.Service;

/// <summary>The window with the effects of a beacon, which help the defenders of the land around it.</summary>
public sealed class WarWarnSelPanelService()
    : WarSelPanelService<WarWarnSelPanel>(CityType.CONF_CITY_TYPE_WAR_WARNNING, BeaconOrders.Choose)
{
    protected override void ReceiveState() =>
        Receive<BeaconEffect>(S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO, state =>
            Shown?.ShowState(state.Orders, state.Cooldown, state.StartedAt)
        );
}
