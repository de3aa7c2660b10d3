namespace Ordovan.GameLogic.UI;

/// <summary>
/// A shop whose goods cost points instead of money. It gets new offers every day, or immediately for silver.
/// </summary>
/// <param name="settingName">The name of the setting with the <see cref="NewGoodsTerms"/>.</param>
/// <param name="newGoodsTextKey">The key of the text that says when new offers come for free.</param>
public abstract class PointShopPanel(string settingName, string newGoodsTextKey) : GoodsPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("FF/ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    [Child("FF/OpenPart/ExploitIcon/CText")]
    CText mPoints = null!;

    NewGoodsTerms terms;

    protected override SceneObject ConfirmRoot => mConfirm;
    protected abstract int Points { get; }

    /// <summary>How often the player has bought new offers today.</summary>
    public abstract int NewGoodsBoughtToday { get; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        terms = NewGoodsTerms.Read(API.Text.GetGameConfigString(settingName));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mTimer.text = API.Text.GetUIString(newGoodsTextKey, terms.TimerFresh);
        RefreshCost();
    }

    /// <summary>Shows the player's points and the price of new offers again.</summary>
    public virtual void RefreshCost()
    {
        mPoints.text = Wording.FullAmount(Points);
        mFreshCost.text = ShopGoods.WritePrice(terms.Cost, CapitalService.OwnSilver);
        Refresh();
    }

    protected override void OnClickFresh()
    {
        if (terms.CanBuyAgain(NewGoodsBoughtToday))
            base.OnClickFresh();
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString(MarketRules.NoMoreNewGoods));
    }
}
