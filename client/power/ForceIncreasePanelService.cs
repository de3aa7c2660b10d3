namespace Ordovan.GameLogic.Service;

/// <summary>Where a way to more power leads. The numbers stand in the score table.</summary>
public enum PromoWayEnum
{
    HeroCardsPanel = 1, SpecialRes, PubRecruit, Train, MapTreasure, GrowthReward, OperaActivity, Map, MapSoldier,
    HeroCardsPanel_Item, CountryShop, ExchangeShop, Arena,
}

/// <summary>Shows what the player's power is made of, and how to raise it.</summary>
public sealed class ForceIncreasePanelService : WindowService<ForceIncreasePanel>
{
    public void UpdateShow() => mPanel?.UpdateShow();

    protected override void OnStart(VarStore? varStore)
    {
        // Many heroes may change at once.
        Listen(EventDefine.GeneralInfoDataView_Change, _ => API.NextFrame.Next(ShowNow));
        AtEnd(() => API.NextFrame?.Remove(ShowNow));
    }

    void ShowNow(VarStore? _) => Shown?.UpdateShow();

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.UIService.Running<ArmyPanelService>()?.RefreshForce();
        return true;
    }
}
