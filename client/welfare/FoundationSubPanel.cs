namespace Ordovan.GameLogic.UI;

/// <summary>A fund that is bought once and pays with the player's level.</summary>
[Layout("WelfarePanel", "Foundation")]
public sealed class FoundationSubPanel(SceneObject go) : ISubUI(go)
{
    [Child("BtnGoTo")] CButton mBuy = null!;
    [Child("BtnGoTo/Text")] CText mPrice = null!;
    [Child("Scroll")] LoopVerticalScrollRect mScroll = null!;
    [Child("Tips")] SceneObject mTips = null!;

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<WelfareScrollItem>();
        mScroll.AddEventListener(WelfarePanel.GetReward, e => DispatchEvent(e));
        mBuy.Clicked.Add(() => DispatchEvent(new BubbleEvent(WelfarePanel.Buy, VarStores.Of(WelfarePanelService.FoundationOrderIndex))));
        mPrice.text = GamePay.PriceOf(WelfarePanelService.FoundationOrderIndex);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        if (store?.GetObject(0) is not WelfarePanelParams state) return;
        mScroll.SetObjectsToFill(WelfarePanel.Sorted(state.FoundationData));
        mScroll.RefillCells();
        mBuy.Owner.SetActive(!state.Foundation && Helper.shopHelper.Sells);
        mTips.SetActive(state.Foundation);
    }
}
