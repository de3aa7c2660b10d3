/*
 * Shows the offers for real money as a scrolling list and reports which one the player clicks.
 * FreshShop gives the offers to the list, whose cells draw one product each in SetData. A click
 * raises ShopItemClick in the cell, and the panel forwards it as Buy, which ShopPanelService
 * handles. The cells only read IsBuy and LeftDay, so the service has to set both before it calls
 * FreshShop.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The list of offers for real money.</summary>
[Layout("ShopPanel")]
public sealed class ShopPanel : FFBasePanel
{
    /// <summary>Raised with the product that the player buys.</summary>
    public const int Buy = 10001;

    const float HallHeight = 64;

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVertical = null!;

    [Child("FF/Empty")]
    SceneObject mEmpty = null!;

    [Child("FF/Hall")]
    SceneObject mHall = null!;

    [Child("FF/Hall/UnlockDiamond")]
    CButton mUnlockDiamondBtn = null!;

    [Child("FF/Hall/UnlockAnnualDiamond")]
    CButton mUnlockAnnualDiamondBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        // The += lifts the list's lower edge by 64 for the hall. It adds to the current offset, so
        // a second run on the same panel would leave a gap of 128.
        mHall.SetActive(LaunchInfo.bQQ);
        // Leave room for the hall's buttons below the offers.
        if (LaunchInfo.bQQ)
            loopVertical.Box.OffsetMin += new Vector2(0, HallHeight);
        // Both buttons do the same, and a click has no effect while mQQMsgHelper is null.
        foreach (var button in new CButton[] { mUnlockDiamondBtn, mUnlockAnnualDiamondBtn })
            button.Clicked.Add(static () => Helper.mQQMsgHelper?.BuyVip());
        loopVertical.SetCellClass<ShopItemCell>();
        Forward(loopVertical, ShopItemCell.ShopItemClick, Buy);
    }

    public void FreshShop(List<PaymentConfigData> offers)
    {
        loopVertical.Renew(offers);
        mEmpty.SetActive(offers.Count == 0);
    }
}

/// <summary>An offer in the list.</summary>
[Layout("ShopItemCell")]
public sealed class ShopItemCell : ScrollCellBase
{
    /// <summary>Raised with the product that was clicked.</summary>
    public const int ShopItemClick = 10001;

    const int NoGift = -1;

    /// <summary>The share of the price that members of the game hall pay.</summary>
    const float HallPrice = 0.8f;

    [Child("imgItemBg")]
    CButton mButton = null!;

    /// <summary>
    /// Shares its node with mButton, so the card's background is also what the player clicks.
    /// </summary>
    [Child("imgItemBg")]
    CImage mBackground = null!;

    [Child("imgItemIcon")]
    CImage mShopItemIcon = null!;

    [Child("imgRecommend")]
    SceneObject mJian = null!;

    [Child("txtName")]
    CText mShopItemName = null!;

    [Child("Price/txtCost")]
    CText mShopItemPrice = null!;

    [Child("txtSpecial")]
    CText specialTips = null!;

    [Child("CLeftDayText")]
    CText mLeftDayText = null!;

    [Child("Owned")]
    SceneObject mOwned = null!;

    [Child("imgTips")]
    CRawImage imgTips = null!;

    [Child("imgRedPacket")]
    CRawImage mRedPacket = null!;

    [Child("txtBrings")]
    CText mBrings = null!;

    public override void Init()
    {
        base.Init();
        API.UITools.SetRawImage(mRedPacket, ResourceDefine.LanguageTexPath, "hongbao");
        // Reads m_data at the time of the click, so this one subscription serves whichever product
        // the cell holds then. Subscribing in SetData instead would add another handler with each
        // product.
        mButton.Clicked.Add(() => Raise(ShopItemClick, m_data));
    }

    /// <summary>
    /// Sets or hides each part whatever its previous state, so that nothing of an earlier product
    /// stays visible. A value that isn't a product leaves the drawn content as it was.
    /// </summary>
    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PaymentConfigData product)
            return;
        mShopItemName.text = product.NameNow;
        mBackground.ChangeSprite(product.Background);
        mShopItemIcon.ChangeSprite(product.Icon);
        // Silver can be bought any number of times, so never mark it as owned.
        var owned = product.IsBuy && product.PayType != PayType.Diamond;
        mJian.SetActive(product.Recommond && !owned);
        // In the hall, the reduced price is worked out from MoneyCost, not from the shown text: a
        // MoneyCost of 50 gives 50 * 0.8 = 40.
        mShopItemPrice.text = LaunchInfo.bQQ
            // "{0} (now {1})"
            ? API.Text.GetUIString("UI_Shop_08", product.ShowPrice, Tolerant.Int(product.MoneyCost) * HallPrice)
            : product.PriceNow;
        specialTips.text = $"+{Wording.FullAmount(product.TotalGift)}";
        specialTips.Owner.SetActive(product.TotalGift is not NoGift and not 0);
        // Only a valid card shows its days: LeftDay 3 gives "Days left: 3", 0 still gives "Days
        // left: 0" on the last day, and -1 gives "For ever".
        var isOwnedCard = product is { PayType: PayType.Card, IsBuy: true };
        mLeftDayText.text =
            !isOwnedCard ? ""
            : product.LeftDay < 0 ? API.Text.GetUIString("ShopItemCell002") // "For ever"
            : API.Text.GetUIString("ShopItemCell001", product.LeftDay); // "Days left: {0}"
        mOwned.SetActive(owned);
        // Tests IsBuy and not owned, so silver that was bought before changes to GiftTips although
        // it is never marked as owned.
        var picture = product.IsBuy ? product.GiftTips : product.Tips;
        imgTips.Owner.SetActive(picture.Length > 0);
        if (picture.Length > 0)
            API.UITools.SetRawImage(imgTips, ResourceDefine.LanguageTexPath, picture);
        // The same number decides whether the red packet is visible and whether GetContentLines
        // adds its last line, so the two always agree.
        var portions = RedPackets.Portions(product.ShowPrice);
        mRedPacket.Owner.SetActive(portions > 0);
        mBrings.text = string.Join('\n', GetContentLines(product, portions));
    }

    /// <summary>
    /// Returns the lines about the content of a product: silver, the effect of a card, plan or fund, and gifts for
    /// other members of the alliance.
    /// </summary>
    static IEnumerable<string> GetContentLines(PaymentConfigData product, int portions)
    {
        // Each condition stands alone, so the lines add up in this order. A product that meets
        // none gives an empty text.
        if (product.QuorlCoin > 0)
            yield return API.Text.GetUIString("UI_Shop_Silver", product.QuorlCoin);
        // DaysOf is called once: the pattern stores its result in days and adds the line only if
        // it is above 0.
        if (PayCards.DaysOf(product.ID) is var days and > 0)
            yield return API.Text.GetUIString(product.ID == PayCards.Orders ? "UI_Shop_Orders" : "UI_Shop_Card", days);
        if (product.PayType is PayType.Plan or PayType.Fund)
            yield return API.Text.GetUIString(
                product.PayType == PayType.Plan ? "UI_Invest_Note" : "UI_Foundation_Note"
            );
        if (portions > 0)
            yield return API.Text.GetUIString("UI_Shop_Luck", portions);
    }
}
