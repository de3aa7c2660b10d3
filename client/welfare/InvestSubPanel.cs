/*
 * Switches between a view for choosing a plan and a view for collecting its rewards. Open keeps
 * the latest params in shownState and picks the view. ShowPlan then fills the price and preview
 * from shownState and the selected toggle, both after Open and whenever the toggle changes.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page with two savings plans, which are bought once and pay out daily. Until the player has one, it shows what
/// each would pay.
/// </summary>
[Layout("WelfarePanel", "Invest")]
public sealed class InvestSubPanel(SceneObject go) : ISubUI(go)
{
    const int Small = 0;
    const int Great = 1;

    [Child("Before")]
    SceneObject mBefore = null!;

    [Child("Before/ToggleGroup")]
    CustomToggleGroup mPlans = null!;

    [Child("Before/ToggleGroup/Plan{0}/Text", From = 1, To = 2)]
    CText[] mNames = null!;

    [Child("Before/Buy")]
    CButton mBuy = null!;

    [Child("Before/Buy/Text")]
    CText mPrice = null!;

    [Child("Before/Scroll")]
    LoopVerticalScrollRect mPreview = null!;

    [Child("After")]
    SceneObject mAfter = null!;

    [Child("After/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    WelfarePanelParams? shownState;

    string Product => mPlans.CurentIndex == Small ? PayOffers.SmallPlan : PayOffers.GreatPlan;

    static PaymentConfigData? FindProduct(string plan) => Helper.shopHelper.FindProduct(plan);

    public override void OnStart()
    {
        base.OnStart();
        mPreview.SetCellClass<WelfareScrollItem>();
        mScroll.SetCellClass<WelfareScrollItem>();
        Forward(mScroll, WelfarePanel.GetReward);
        mPlans.Register(_ => ShowPlan());
        // The array order must match Small = 0 and Great = 1, since its index picks the label. A
        // plan without a product keeps its label's existing text.
        foreach (var (index, plan) in new string[] { PayOffers.SmallPlan, PayOffers.GreatPlan }.Index())
            if (FindProduct(plan) is { } product)
                mNames[index].text = product.NameNow;
        mBuy.Clicked.Add(() => Raise(WelfarePanel.Buy, Product));
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        if (store?.Get<WelfarePanelParams>() is not { } state)
            return;
        // Read this before shownState is assigned below, or it would be false every time and no
        // starting plan would be chosen.
        var isFirstOpening = shownState is null;
        // One plan is enough: with only Invest1 set, the whole choice is hidden, including the
        // other plan.
        var bought = state.Invest1 || state.Invest2;
        shownState = state;
        mScroll.Renew(WelfarePanel.Sorted(state.InvestData));
        mAfter.SetActive(bought);
        mBefore.SetActive(!bought);
        // Later openings skip this and so keep the player's choice. The great plan is the default
        // unless the params name the small one or the great one has no product.
        if (isFirstOpening)
            mPlans.SetIndex(
                state.mItemID == PayOffers.SmallPlan || FindProduct(PayOffers.GreatPlan) is null ? Small : Great
            );
        ShowPlan();
    }

    void ShowPlan()
    {
        // The toggle callback is registered in OnStart, before Open has supplied any params.
        if (shownState is null)
            return;
        mBuy.Owner.SetActive(FindProduct(Product) is not null);
        mPrice.text = GamePay.PriceOf(Product);
        mPreview.Renew(
            WelfarePanel.Sorted(
                mPlans.CurentIndex == Small ? shownState.ClientInvestData68 : shownState.ClientInvestData168
            )
        );
    }
}
