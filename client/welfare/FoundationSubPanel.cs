/*
 * Shows the fund's rewards and passes clicks on as WelfarePanel events, without sending any
 * request itself. OnStart wires the list and the buy button once, and each Open redraws from the
 * WelfarePanelParams in the store.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The page of the growth fund. It is bought once and pays out as the player's level rises.</summary>
[Layout("WelfarePanel", "Foundation")]
public sealed class FoundationSubPanel(SceneObject go) : ISubUI(go)
{
    [Child("BtnGoTo")]
    CButton mBuy = null!;

    [Child("BtnGoTo/Text")]
    CText mPrice = null!;

    [Child("Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Tips")]
    CText mTips = null!;

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<WelfareScrollItem>();
        Forward(mScroll, WelfarePanel.GetReward);
        mBuy.Clicked.Add(() => Raise(WelfarePanel.Buy, PayOffers.Fund));
        mPrice.text = GamePay.PriceOf(PayOffers.Fund);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        // Without these params the list, button and tip stay as they were.
        if (store?.Get<WelfarePanelParams>() is not { } state)
            return;
        mScroll.Renew(WelfarePanel.Sorted(state.FoundationData));
        // The button needs both an unbought fund and a store, while the tip depends on the
        // purchase alone.
        mBuy.Owner.SetActive(!state.Foundation && Helper.shopHelper.HasStore);
        // "Bought"
        mTips.text = API.Text.GetUIString(state.Foundation ? "UI_Welfare_GrouthBuy2" : "UI_Foundation_Note");
    }
}
