namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services for windows about a hero's soldiers. Open them with <see cref="SoldiersOfHero"/>.
/// </summary>
public abstract class HeroSoldierService<TPanel> : WindowService<TPanel>
    where TPanel : HeroSoldierChangeBase, new()
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
}
