namespace Ordovan.GameLogic.Service;

/// <summary>The choice of what to build on a tile. Its arguments: x, y, the level and the kind of the land, and its area.</summary>
public sealed class PersonalBuildPanelSvr : WindowService<PersonalBuildPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.RefreshHeadIconData());
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.RefreshHeadIconData());
    }

    protected override void OnPanel(PersonalBuildPanel panel) => panel.On(PersonalBuildPanel.CLICK_BUILD, static data =>
    {
        var about = VarStores.Of((int)PersonalBuildUPanelSvr.UIType.NewBuild);
        about.Append(data);
        API.UIService.Open<PersonalBuildUPanelSvr>(about);
    });
}
