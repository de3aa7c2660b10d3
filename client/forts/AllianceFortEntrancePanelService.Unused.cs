namespace Ordovan.GameLogic.Service;

// A member that nothing calls, because forts can't be extended yet.
public sealed partial class AllianceFortEntrancePanelService
{
    /// <summary>Shows the dialogue for extending the fort.</summary>
    public void OnTileExtendClick(Tile tile) => Shown?.ShowExtendInfo();
}
