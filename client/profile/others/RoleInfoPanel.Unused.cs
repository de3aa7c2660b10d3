namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class RoleInfoPanel
{
    /// <summary>The name of the portrait's picture.</summary>
    string headicon => Tables.Get<RoleHeadInfoSerializer>()?.GetHeadIcon(headId) ?? "";

    public void OnPlayerInfo(OtherLordPanelService.PlayerInfo player) => ShowPlayer(player.Profile);
}
