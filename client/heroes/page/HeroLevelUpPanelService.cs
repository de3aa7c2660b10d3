namespace Ordovan.GameLogic.Service;

/// <summary>Levels for one hero, for whoever opens it by its name. Started with him.</summary>
public sealed class HeroLevelUpPanelService : WindowService<HeroLevelUpPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.UpdateHeroLevel());
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.UpdateHeroLevel());
        Listen(EventDefine.ResourceRecord_Change, _ => Shown?.UpdateHeroLevel());
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.UpdateHeroLevel());
    }
}
