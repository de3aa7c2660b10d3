namespace Ordovan.GameLogic.UI;

/// <summary>The window for promoting soldiers who have reached the highest level of their line.</summary>
[Layout("HeroSoldierEvoPanel")]
public sealed class HeroSoldierEvoPanel : HeroSoldierChangeBase
{
    /// <summary>Raised when the player promotes soldiers. Values: the hero and the soldiers' SoldierLvType.</summary>
    public const int SOLDIER_EVO = 1001;

    [Child("UI/btnUnLock/Text")]
    CText mLabel = null!;

    /// <summary>The promoted soldiers. Their card comes first in the price of a promotion.</summary>
    protected override int PricedSoldiers =>
        Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(mSoldierLvType)?.TargetSoldierLvType ?? mSoldierLvType;

    protected override void Fill(General hero)
    {
        if (Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(mSoldierLvType) is not { } evolution)
        {
            Close();
            return;
        }
        // Once the soldiers have been promoted, continue with the window for training them. This is checked here
        // because the server's answer may have been lost with the connection.
        if (
            API.DataService.Running<HeroSoldierDataService>()
                ?.GetSoldierTypeByHeropos(hero.objIndex)
                .Contains(evolution.TargetSoldierLvType) == true
        )
        {
            Close();
            API.UIService.Open<HeroSoldierUpgradePanelService>(
                new SoldiersOfHero(hero, evolution.TargetSoldierLvType, ArePromoted: true)
            );
            return;
        }
        SetSoldierInfo(mSoldierLvType, evolution.TargetSoldierLvType);
        var canPay = ShowPrice(evolution.ConsumeItem, evolution.ConsumeMoney);
        var canPromote = API.Role.WorldType >= WorldTypes.PromotesSoldiers;
        mLabel.text = canPromote
            ? API.Text.GetUIString("UI_SoldierEvo_EvoBtn")
            : API.Text.GetUIString(
                "UI_SoldierEvoBtn2", // "From the era "{0}" on"
                API.DataService.Running<WorldTrendDataService>()
                    ?.GetTrendName(WorldTypes.EraOf(WorldTypes.PromotesSoldiers))
                    ?? ""
            );
        mBtnAct.Interactable = canPromote && canPay;
    }

    protected override void Act(General hero) =>
        SingleRequest.Send(mBtnAct.Owner, () => mSoldierLvType, () => Raise(SOLDIER_EVO, hero, mSoldierLvType));
}
