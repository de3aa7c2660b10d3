namespace Ordovan.GameLogic.UI;

/// <summary>
/// The question that asks the player to confirm a purchase, with its price. The player can only confirm if they can
/// afford it.
/// </summary>
/// <typeparam name="TGoods">The type of a shop's offers.</typeparam>
public abstract class ConfirmPurchase<TGoods>(SceneObject root) : ISubUI(root)
    where TGoods : class
{
    /// <summary>Raised with the offer when the player confirms.</summary>
    public const int OnSurePurchase = 10001;

    /// <summary>The details of an offer that the question shows.</summary>
    /// <param name="CurrencyPicture">The picture of the currency.</param>
    /// <param name="Owned">How much of that currency the player has.</param>
    protected readonly record struct Offer(
        string? ItemID,
        int Count,
        string CurrencyPicture,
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
    /// The button that confirms the purchase. The window's service disables it until the server has answered, so the
    /// player can't buy the next offer before.
    /// </summary>
    public SceneObject Button => mSureButton.Owner;

    /// <summary>Returns what the question shows about an offer.</summary>
    protected abstract Offer Read(TGoods goods);
    protected abstract void ShowCurrency(string picture);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mSureButton.Clicked.Add(OnSurePurchaseHandler);
        Subscriptions.FollowPurse(ShowPrice);
        Subscriptions.Follow(RolePropertyManager.EXPLOITCUR, ShowPrice);
        Subscriptions.Follow(RolePropertyManager.ARENASCOREPOINT, ShowPrice);
        Subscriptions.Follow(RolePropertyManager.CurAtkCityValue, ShowPrice);
        Active = false;
    }

    public void Show(TGoods goods)
    {
        goodsInfo = goods;
        Open(null);
        var offer = Read(goods);
        API.CommonUI.DynamicLoadPropItem(mItemTrans, offer.ItemID, click: null, amount: offer.Count);
        ShowCurrency(offer.CurrencyPicture);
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

    /// <summary>Closes the question and tells the player why, unless its offer can still be bought.</summary>
    public void CloseUnless(Predicate<TGoods> isOffered)
    {
        if (goodsInfo is null || isOffered(goodsInfo))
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
