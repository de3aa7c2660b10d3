namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player chooses what to build on a tile. Its argument is the tile's position.
/// </summary>
public sealed class PersonalBuildPanelSvr : WindowService<PersonalBuildPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.RefreshHeadIconData());
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.RefreshHeadIconData());
    }

    protected override void OnPanel(PersonalBuildPanel panel) =>
        panel.On<PersonalBuildUPanelSvr.Arguments>(PersonalBuildPanel.CLICK_BUILD, static building =>
            API.UIService.Open<PersonalBuildUPanelSvr>(building)
        );
}
