namespace Ordovan.GameLogic.Service;

/// <summary>The window with the effects of a war fort, which help the armies that are based there.</summary>
public sealed class WarFortSelPanelService()
    : WarSelPanelService<WarFortSelPanel>(CityType.CONF_CITY_TYPE_WAR_FORT, C2SWarFortSubMsg.C2SWF_SELECT_EFFECT)
{
    protected override void ReceiveState() =>
        Receive<WarFortEffect>(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO, state =>
            Shown?.ShowState(state.Orders, state.Cooldown, state.StartedAt)
        );
}
