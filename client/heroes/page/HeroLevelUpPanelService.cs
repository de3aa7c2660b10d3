namespace Ordovan.GameLogic.Service;

/// <summary>Levels for one hero, for whoever opens it by its name. Started with him.</summary>
public sealed class HeroLevelUpPanelService : HeroGrowthService<HeroLevelUpPanel>;

/// <summary>Levels for the hero on the classic page. Started with him.</summary>
public sealed class HeroUpPanelService : HeroGrowthService<HeroUpPanel>;

public abstract class HeroGrowthService<TPanel> : WindowService<TPanel> where TPanel : HeroGrowthPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }
}
