namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use, because the hero's page offers the same: the service for levelling up a hero. The argument is the hero.
/// </summary>
public sealed class HeroLevelUpPanelService : HeroLevelUpServiceBase<HeroLevelUpPanel>;

/// <summary>
/// Not in use, like the classic page that opens it: the service for levelling up a hero. The argument is the hero.
/// </summary>
public sealed class HeroUpPanelService : HeroLevelUpServiceBase<HeroUpPanel>;

/// <summary>The base of the services for levelling up a hero.</summary>
public abstract class HeroLevelUpServiceBase<TPanel> : WindowService<TPanel>
    where TPanel : HeroLevelUpPanelBase, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }
}
