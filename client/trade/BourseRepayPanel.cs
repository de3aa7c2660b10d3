namespace Ordovan.GameLogic.UI;

/// <summary>The price of the goods for a fleet that lacks money, and what the player has.</summary>
[Layout("BourseRepayPanel")]
public sealed class BourseRepayPanel : IPanel
{
    /// <summary>Raised when the player pays for the fleet's goods.</summary>
    public const int CLICK_PAY = 1;

    /// <summary>Raised when the player gives up the trade.</summary>
    public const int CLICK_GIVEUP = 2;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/txtTitle")]
    CText mTitleTxt = null!;

    [Child("UIFrame/View/Background")]
    CRawImage mRawImg = null!;

    [Child("SubPanel")]
    SceneObject mSubPanel = null!;

    [Child("SubPanel/Area/imgTitle/txtTitle")]
    CText mTipTxt = null!;

    [Child("SubPanel/Area/G/DailyPrice/Value")]
    CText mDailyPriceTxt = null!;

    [Child("SubPanel/Area/G/Capacity/Value")]
    CText mStorageTxt = null!;

    [Child("SubPanel/Area/G/TotallyPrice/Value")]
    CText mTotallyPriceTxt = null!;

    [Child("SubPanel/Area/G/ShopItem/Shop/Component/NameBg/name")]
    CText mDstShopNameTxt = null!;

    [Child("SubPanel/Area/G/ShopItem/Shop/Component/Mask/Icon")]
    CRawImage mSrcShopIcon = null!;

    [Child("SubPanel/PayBtn")]
    CButton mPayBtn = null!;

    [Child("SubPanel/GiveupBtn")]
    CButton mGiveupBtn = null!;

    /// <summary>The object with both buttons, which are disabled together until the server has answered.</summary>
    public SceneObject Buttons => mSubPanel;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mPayBtn.Clicked.Add(() => Raise(CLICK_PAY));
        mGiveupBtn.Clicked.Add(() => Raise(CLICK_GIVEUP));
    }

    public void UpdateUI(TradeHouseTaskData trade)
    {
        if (TradePlaces.Find(trade.TargetTradeID) is { } target)
        {
            mTitleTxt.text = TradePlaces.HouseName(target);
            mDstShopNameTxt.text = TradePlaces.GoodsName(target);
            API.UITools.SetRawImage(mRawImg, ResourceDefine.BackgroundPath, target.BG);
            API.UITools.SetRawImage(mSrcShopIcon, ResourceDefine.ItemIcon, target.ItemID);
        }
        mTipTxt.text = TradePlaces.Find(trade.SrcTradeID) is { } source
            ? API.Text.GetUIString("UI_Trade27", TradePlaces.HouseName(source)) // "These goods are for the {0}."
            : "";
        mDailyPriceTxt.text = Wording.FullAmount(trade.TargetSalePrice);
        mStorageTxt.text = Wording.FullAmount(API.Role.TradeCap);
        var total = (long)trade.TargetSalePrice * API.Role.TradeCap;
        mTotallyPriceTxt.text = Wording.Cost(CapitalService.OwnCopper, total);
        mPayBtn.LooksDisabled = CapitalService.OwnCopper < total;
    }
}
