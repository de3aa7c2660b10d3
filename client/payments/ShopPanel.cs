namespace Ordovan.GameLogic.UI;

/// <summary>Offers for money, in rows.</summary>
[Layout("ShopPanel")]
public sealed class ShopPanel() : FFBasePanel("ShopPanel")
{
    /// <summary>Carries the product.</summary>
    public const int Buy = 10001;

    [Child("Close")] CButton mClose = null!;
    [Child("FF/LoopVerticalScrollRect")] LoopVerticalScrollRect loopVertical = null!;
    [Child("FF/Empty")] SceneObject mEmpty = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        loopVertical.SetCellClass<ShopItemCell>();
        loopVertical.AddEventListener(ShopItemCell.ShopItemClick, e => DispatchEvent(new BubbleEvent(Buy, (e as BubbleEvent)?.data)));
    }

    public void FreshShop(List<PaymentConfigData> offers)
    {
        loopVertical.SetObjectsToFill(offers);
        loopVertical.RefillCells();
        mEmpty.SetActive(offers.Count == 0);
    }

    public override void OnDestroy()
    {
        loopVertical.ClearCells(true);
        base.OnDestroy();
    }
}

/// <summary>One of them.</summary>
[Layout("ShopItemCell")]
public sealed class ShopItemCell : ScrollCellBase
{
    /// <summary>Carries the product.</summary>
    public const int ShopItemClick = 10001;
    const int NoGift = -1;

    [Child("imgItemBg")] CButton mButton = null!;
    [Child("imgItemIcon")] CImage mShopItemIcon = null!;
    [Child("imgRecommend")] SceneObject mJian = null!;
    [Child("txtName")] CText mShopItemName = null!;
    [Child("Price/txtCost")] CText mShopItemPrice = null!;
    [Child("txtSpecial")] CText specialTips = null!;
    [Child("CLeftDayText")] CText mLeftDayText = null!;
    [Child("Owned")] SceneObject mOwned = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => DispatchEvent(new BubbleEvent(ShopItemClick, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PaymentConfigData product) return;
        mShopItemName.text = product.NameNow;
        mShopItemIcon.ChangeSprite(product.Icon);
        mJian.SetActive(product.Recommond && !product.IsBuy);
        mShopItemPrice.text = LaunchInfo.bSteam ? product.GetSteamShowPrice() : API.Text.GetUIString("UI_Shop_02", product.ShowPrice);
        specialTips.text = $"+{product.TotalGift}";
        specialTips.Owner.SetActive(product.TotalGift is not NoGift and not 0);
        var card = product is { PayType: PayType.Card, IsBuy: true };
        mLeftDayText.text = !card ? "" : product.LeftDay < 0 ? API.Text.GetUIString("ShopItemCell002") : API.Text.GetUIString("ShopItemCell001", product.LeftDay);
        mOwned.SetActive(product.IsBuy && product.PayType != PayType.Diamond);
    }
}
