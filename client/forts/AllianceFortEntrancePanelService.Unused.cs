namespace Ordovan.GameLogic.Service;

// A member that nothing calls, because forts can't be extended yet.
public sealed partial class AllianceFortEntrancePanelService
{
    /// <summary>Shows where the fort will be extended.</summary>
    public void OnTileExtendClick(Tile tile) => Shown?.ShowExtendInfo();
}
