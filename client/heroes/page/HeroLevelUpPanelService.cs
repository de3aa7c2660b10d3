namespace Ordovan.GameLogic.Service;

/// <summary>Levels up the hero in the argument. Other parts of the game open this window by its name.</summary>
public sealed class HeroLevelUpPanelService : HeroGrowthService<HeroLevelUpPanel>;

/// <summary>Levels up the hero in the argument from the classic page.</summary>
public sealed class HeroUpPanelService : HeroGrowthService<HeroUpPanel>;

public abstract class HeroGrowthService<TPanel> : WindowService<TPanel> where TPanel : HeroGrowthPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }
}
