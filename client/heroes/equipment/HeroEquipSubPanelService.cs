namespace Ordovan.GameLogic.Service;

/// <summary>The piece that a hero wears. The arguments are the piece and the hero.</summary>
public sealed class HeroEquipSubPanelService : WindowService<UI.HeroEquipSubPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.ShowHero());

    protected override UI.HeroEquipSubPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<UI.HeroEquipSubPanel>(varStore);
}
