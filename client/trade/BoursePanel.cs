namespace Ordovan.GameLogic.UI;

/// <summary>The goods that a trade house wants to buy, with their prices.</summary>
[Layout("BoursePanel")]
public sealed partial class BoursePanel : FFBasePanel
{
    /// <summary>Raised with the <see cref="TradeInfo"/> of the row whose button was clicked.</summary>
    public const int OnClickTaskEvent = 1100;

    [Child("BgParent/Background")]
    CRawImage mBGImage = null!;

    [Child("FF/GPList/GPScroll")]
    LoopVerticalScrollRect gpScroll = null!;

    [Child("FF/GPList/Empty")]
    SceneObject mEmpty = null!;

    [Child("FF/G/TipBtn")]
    CButton mTipBtn = null!;

    [Child("FF/UIFrame/Close")]
    CButton mBtnClose = null!;

    [Child("FF/UIFrame/txtTitle")]
    CText mTitle = null!;

    [Child("FF/G/Capacity/Text")]
    CText mCapacityTxt = null!;

    [Child("FF/G/CouldTradeToday/Text")]
    CText mTradeCountTxt = null!;

    [Child("FF/G/DailyPrice/Value")]
    CText mDailyPriceTxt = null!;

    [Child("FF/G/ShopItem/Shop/Component/NameBg/name")]
    CText mSrcShopNameTxt = null!;

    [Child("FF/G/ShopItem/Shop/Component/Mask/Icon")]
    CRawImage mSrcShopIcon = null!;

    int mSrcTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mTipBtn.Clicked.Add(static () =>
            API.CommonUI.ShowBigMsgBox(
                API.Text.GetUIString("UI_Trade28"), // "A trade house pays for goods that only others have. Send an…"
                titleContent: API.Text.GetUIString("UI_Trade26") // "How trade works"
            )
        );
        gpScroll.SetCellClass<BourseTaskCell>();
        Forward(gpScroll, OnClickTaskEvent);
        mEmpty.SetActive(false);
    }

    /// <summary>Shows the offers of a trade house.</summary>
    /// <param name="offers">The offers, or null before the server has answered.</param>
    public void UpdateUI(int tradeID, TradeInfoArrData? offers)
    {
        mSrcTradeID = tradeID;
        mCapacityTxt.text = Wording.FullAmount(API.Role.TradeCap);
        mTradeCountTxt.text = API.Text.GetUIString("UI_Trade_Of", API.Role.TradesLeft, API.Role.MaxTradesADay);
        if (TradePlaces.Find(tradeID) is not { } house)
            return;
        API.UITools.SetRawImage(mBGImage, ResourceDefine.BackgroundPath, house.BG);
        API.UITools.SetRawImage(mSrcShopIcon, ResourceDefine.ItemIcon, house.ItemID);
        mTitle.text = TradePlaces.HouseName(house);
        mSrcShopNameTxt.text = TradePlaces.GoodsName(house);
        mDailyPriceTxt.text = offers?.srcPurchasePrice.ToString() ?? "";
        ShowOffers(offers?.tradeInfoList ?? []);
        mEmpty.SetActive(offers is { tradeInfoList.Count: 0 });
    }

    void ShowOffers(List<TradeInfo> offers)
    {
        var hasFleet = Trade?.tradeHouseTaskRecord.GetDataBySourceTradeUID(mSrcTradeID) is not null;
        foreach (var offer in offers)
            offer.othersCantReceive = hasFleet;
        gpScroll.Renew(offers);
    }
}
