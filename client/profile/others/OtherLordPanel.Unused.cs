namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class OtherLordPanel
{
    public void OnPlayerInfo(OtherLordPanelService.PlayerInfo player) => ShowPlayer(player.Profile);
}
