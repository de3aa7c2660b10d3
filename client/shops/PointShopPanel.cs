namespace Ordovan.GameLogic.UI;

/// <summary>
/// A shop where players pay with points that they have won. New offers come every day, or for silver.
/// </summary>
/// <param name="terms">The name of the setting with the price of new offers, how often they can be bought a day, and
/// the time of the free ones.</param>
/// <param name="newGoods">The key of the text about the time of the free offers.</param>
public abstract class PointShopPanel(string layout, string terms, string newGoods) : GoodsPanel(layout)
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("FF/ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    [Child("FF/OpenPart/ExploitIcon/CText")]
    CText mPoints = null!;

    int Cost = 20;
    int MaxFresh = 1;
    string TimerFresh = "02:20";

    protected override SceneObject ConfirmRoot => mConfirm;
    protected abstract int Points { get; }

    /// <summary>How often the player has bought new offers today.</summary>
    public abstract int RefreshCount { get; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        if (
            API.Text.GetGameConfigString(terms).Split(',', StringSplitOptions.RemoveEmptyEntries)
            is [var cost, var most, var time]
        )
            (Cost, MaxFresh, TimerFresh) = (Tolerant.Int(cost), Tolerant.Int(most), time);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mTimer.text = API.Text.GetUIString(newGoods, TimerFresh);
        RefreshCost();
    }

    public virtual void RefreshCost()
    {
        mPoints.text = Wording.Whole(Points);
        mFreshCost.text = ShopGoods.WritePrice(Cost, API.DataService.Get<CapitalService>()?.Silver ?? 0);
        Refresh();
    }

    protected override void OnClickFresh()
    {
        if (RefreshCount < MaxFresh)
            base.OnClickFresh();
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_ShopMeritorious_04"));
    }
}
