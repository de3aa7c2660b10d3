namespace Ordovan.GameLogic.Service;

/// <summary>Levels for one hero, for whoever opens it by its name. Started with him.</summary>
public sealed class HeroLevelUpPanelService : WindowService<HeroLevelUpPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }
}
