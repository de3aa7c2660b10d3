namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of the market, the exploit shop and the arena shop, whose offers change. It has a list, a confirmation
/// before each purchase, and a button for new offers.
/// </summary>
public abstract class GoodsPanel : FFBasePanel, IFollowsPurse
{
    /// <summary>Raised with the offer that the player buys.</summary>
    public const int OnBuyItem = 10001;

    /// <summary>Raised when the player pays for new offers.</summary>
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

    /// <summary>The button that confirms a purchase.</summary>
    public SceneObject? BuyButton => confirmPurchasePanel?.Button;

    /// <summary>The button that replaces the offers with new ones, for silver.</summary>
    public SceneObject FreshButton => mFresh.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mFresh.Clicked.Add(OnClickFresh);
        confirmPurchasePanel = new(ConfirmRoot);
        Forward(confirmPurchasePanel, ConfirmPurchasePanel.OnSurePurchase, OnBuyItem);
        mGoods.SetCellClass<GoodItemCell>();
        mGoods.On<CShopItemInfo>(GoodItemCell.OnBuyItem, offer =>
        {
            if (!offer.IsSold)
                confirmPurchasePanel.Show(offer);
        });
    }

    /// <summary>Shows new offers. An open question about an offer that is gone is closed.</summary>
    public void FreshGrid(List<CShopItemInfo> goods)
    {
        // Guards against a double-click, which would pay again and replace the new goods immediately: the button
        // ignores clicks right after its meaning has changed.
        mFresh.Meaning = string.Join(',', goods.Select(static offer => offer.ID));
        mGoods.Fill(goods);
        confirmPurchasePanel?.CloseUnless(chosen =>
            goods.Exists(offer => offer.Row == chosen.Row && offer.ID == chosen.ID && !offer.IsSold)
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
