namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which officers choose what the alliance builds on a tile. Its argument is the tile's position.
/// </summary>
public sealed class AllianceBuildPanelService : AllianceWindowService<AllianceBuildPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD;

    protected override void OnPanel(AllianceBuildPanel panel) =>
        panel.On<DAllianceBuildInfo>(AllianceBuildLoopScrollItem.AllianceBuildPanel_ChooseBuild, kind =>
        {
            if (!kind.IsSuitableLand(panel.Site))
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(kind.NeedRes));
            else
                API.UIService.Open<AllianceBuildUPanelSvr>(
                    new AllianceBuildUPanelSvr.Arguments(panel.Position, (CityType)kind.Type, IsNew: true)
                );
        });
}
