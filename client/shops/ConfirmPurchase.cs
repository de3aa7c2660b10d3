namespace Ordovan.GameLogic.UI;

/// <summary>
/// The question that asks the player to confirm a purchase, with its price. The button is enabled if they can afford
/// it.
/// </summary>
public abstract class ConfirmPurchase<TGoods>(SceneObject root) : ISubUI(root)
    where TGoods : class
{
    /// <summary>Raised with the offer when the player confirms.</summary>
    public const int OnSurePurchase = 10001;

    protected readonly record struct Offer(
        string? ItemID,
        int Count,
        string Picture,
        long Price,
        long Owned,
        string Notice
    );

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("Info/Item")]
    SceneObject mItemTrans = null!;

    [Child("Info/Cost/CostNum")]
    CText mCostNum = null!;

    [Child("Info/CText")]
    CText mNotice = null!;

    [Child("Info/CButton")]
    CButton mSureButton = null!;

    TGoods? goodsInfo;

    /// <summary>
    /// The button that buys. It is disabled until the server has answered, even if the player opens the next offer
    /// meanwhile.
    /// </summary>
    public SceneObject Button => mSureButton.Owner;

    protected abstract Offer Read(TGoods goods);
    protected abstract void ShowCurrency(string picture);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mSureButton.Clicked.Add(OnSurePurchaseHandler);
        Subscriptions.FollowPurse(ShowPrice);
        foreach (
            var points in (string[])
                [
                    RolePropertyManager.EXPLOITCUR,
                    RolePropertyManager.ARENASCOREPOINT,
                    RolePropertyManager.CurAtkCityValue,
                ]
        )
            Subscriptions.Follow(points, ShowPrice);
        Active = false;
    }

    public override void Open(VarStore? store)
    {
        if (store?.GetCount() is null or 0 || store.GetObject(0) is not TGoods goods)
            return;
        goodsInfo = goods;
        base.Open(store);
        var offer = Read(goods);
        API.CommonUI.DynamicLoadPropItem(mItemTrans, offer.ItemID, null, null, offer.Count);
        ShowCurrency(offer.Picture);
        mNotice.text = offer.Notice;
        ShowPrice();
    }

    /// <summary>Updates price and button, because the player's money can change while this is open.</summary>
    void ShowPrice()
    {
        if (goodsInfo is null)
            return;
        var offer = Read(goodsInfo);
        mCostNum.text = ShopGoods.WritePrice(offer.Price, offer.Owned);
        mSureButton.Interactable = offer.Owned >= offer.Price;
    }

    public override void Close()
    {
        goodsInfo = null;
        base.Close();
    }

    /// <summary>Closes the question if its offer is no longer available.</summary>
    public void Refresh(Predicate<TGoods> offered)
    {
        if (goodsInfo is null || offered(goodsInfo))
            return;
        Close();
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIQuestionVoid"));
    }

    void OnSurePurchaseHandler()
    {
        var goods = goodsInfo;
        Close();
        if (goods is not null)
            Raise(OnSurePurchase, goods);
    }
}
