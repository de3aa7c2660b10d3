namespace Ordovan.GameLogic.Service;

// The extension of forts, which isn't possible yet.
public sealed partial class AllianceFortEntrancePanelService
{
    protected override void OnPanel(AllianceFortEntrancePanel panel) =>
        panel.On(AllianceFortEntrancePanel.CLICK_QUERYEXTEND, static () =>
        {
            if (Map is { } map)
                map.eCurMode = WorldMapManager.ClickMode.DontClick;
        });

    /// <summary>Shows the dialogue for extending the fort.</summary>
    public void OnTileExtendClick(Tile tile) => Shown?.ShowExtendInfo();
}
