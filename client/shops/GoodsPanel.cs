namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of all shops with changing offers: a list, a confirmation before each purchase, and a button for new
/// offers.
/// </summary>
public abstract class GoodsPanel(string layout) : FFBasePanel(layout), IFollowsPurse
{
    // OnBuyItem is raised with the offer.
    public const int OnBuyItem = 10001;
    public const int OnFreshItem = 10002;

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/OpenPart/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mGoods = null!;

    [Child("FF/OpenPart/CButton")]
    protected LateButton mFresh = null!;

    [Child("FF/OpenPart/CButton/txtCost")]
    protected CText mFreshCost = null!;

    [Child("FF/OpenPart/Timer")]
    protected CText mTimer = null!;

    ConfirmPurchasePanel? confirmPurchasePanel;

    protected abstract SceneObject ConfirmRoot { get; }

    /// <summary>The button that buys. <see cref="FreshButton"/> costs money, too.</summary>
    public SceneObject? BuyButton => confirmPurchasePanel?.Button;
    public SceneObject FreshButton => mFresh.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mFresh.Clicked.Add(OnClickFresh);
        confirmPurchasePanel = new(ConfirmRoot);
        Forward(confirmPurchasePanel, ConfirmPurchasePanel.OnSurePurchase, OnBuyItem);
        mGoods.SetCellClass<GoodItemCell>();
        mGoods.On(GoodItemCell.OnBuyItem, clicked =>
        {
            if (clicked.GetObject(0) is CShopItemInfo { State: false })
                confirmPurchasePanel.Open(clicked);
        });
    }

    public void FreshGrid(List<CShopItemInfo> goods)
    {
        // Guards against a double-click, which would pay again and replace the new goods at once.
        mFresh.Meaning = string.Join(',', goods.Select(static offer => offer.ID));
        mGoods.SetObjectsToFill(goods);
        mGoods.RefillCells();
        confirmPurchasePanel?.Refresh(asked =>
            goods.Exists(now => now.Row == asked.Row && now.ID == asked.ID && !now.State)
        );
    }

    public void Refresh() => mGoods.RefreshCells();

    protected virtual void OnClickFresh() => Raise(OnFreshItem);

    public override void OnDestroy()
    {
        confirmPurchasePanel?.OnDestroy();
        base.OnDestroy();
    }
}
