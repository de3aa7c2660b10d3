namespace Ordovan.GameLogic.UI;

/// <summary>
/// A shop in which players pay with points that they have won. It gets new offers every day, or immediately for silver.
/// </summary>
/// <param name="settingName">The name of the setting with the price of new offers, how often a player can buy them each
/// day, and the time at which new ones come for free.</param>
/// <param name="refreshTextKey">The key of the text that says when new offers come for free.</param>
public abstract class PointShopPanel(string settingName, string refreshTextKey) : GoodsPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("FF/ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    [Child("FF/OpenPart/ExploitIcon/CText")]
    CText mPoints = null!;

    /// <summary>The price of new offers, in silver.</summary>
    int Cost = 20;

    /// <summary>How often the player can buy new offers each day.</summary>
    int MaxFresh = 1;

    /// <summary>The time of day at which new offers come for free.</summary>
    string TimerFresh = "02:20";

    protected override SceneObject ConfirmRoot => mConfirm;
    protected abstract int Points { get; }

    /// <summary>How often the player has bought new offers today.</summary>
    public abstract int RefreshCount { get; }

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        var setting = API.Text.GetGameConfigString(settingName).Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (setting is not [var cost, var limit, var time])
            return;
        Cost = Tolerant.Int(cost);
        MaxFresh = Tolerant.Int(limit);
        TimerFresh = time;
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mTimer.text = API.Text.GetUIString(refreshTextKey, TimerFresh);
        RefreshCost();
    }

    /// <summary>Shows the player's points and the price of new offers again.</summary>
    public virtual void RefreshCost()
    {
        mPoints.text = Wording.FullAmount(Points);
        mFreshCost.text = ShopGoods.WritePrice(Cost, API.DataService.Get<CapitalService>()?.Silver ?? 0);
        Refresh();
    }

    protected override void OnClickFresh()
    {
        if (RefreshCount < MaxFresh)
            base.OnClickFresh();
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UI_ShopMeritorious_04")); // "No more new goods today."
    }
}
