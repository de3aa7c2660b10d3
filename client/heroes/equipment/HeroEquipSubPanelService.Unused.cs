namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: the service for the window about a piece of equipment that a hero wears.</summary>
public sealed class HeroEquipSubPanelService : WindowService<UI.HeroEquipSubPanel>
{
    /// <summary>The piece that the window is about, and the hero who wears it.</summary>
    public sealed record Arguments(MaterialCard Piece, General? Hero);

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.ShowHero());

    protected override UI.HeroEquipSubPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<UI.HeroEquipSubPanel>(varStore);
}
