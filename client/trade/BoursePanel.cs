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
        mTradeCountTxt.text = API.Text.GetUIString(
            "UI_Trade_Of",
            API.Role.TradesLeft,
            API.Role.TradeHouseTaskMaxCompleteCount
        );
        if (TradePlaces.Find(tradeID) is not { } house)
            return;
        API.UITools.SetRawImage(mBGImage, ResourceDefine.BackgroundPath, house.BG, "default");
        API.UITools.SetRawImage(mSrcShopIcon, ResourceDefine.ItemIcon, house.ItemID, "default");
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

    /// <summary>Returns the highest sales skill of the merchants in the fleet that would sail.</summary>
    static int GetSalesSkill(TradeInfo offer)
    {
        if (
            TradePlaces.Find(offer.srcTradeID) is not { } house
            || TradePlaces.FindFleetAt(house.PosX, house.PosZ) is not { } fleet
            || API.DataService.Running<HeroAssistDataService>() is not { } skills
        )
            return 0;
        return fleet
            .Heroes.Where(static hero => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_MERCHANT)
            .Select(merchant => skills.GetLevel(merchant, MerchantSkills.Salesmanship))
            .DefaultIfEmpty()
            .Max();
    }

    /// <summary>Goods that a trade house wants to buy, with their prices.</summary>
    [Layout("BourseTaskCell")]
    public sealed class BourseTaskCell : ScrollCellBase
    {
        static readonly Color[] offerColors =
        [
            new(0.93f, 0.89f, 0.8f),
            new(0.45f, 0.85f, 0.45f),
            new(0.45f, 0.7f, 1),
            new(0.8f, 0.6f, 1),
        ];

        [Child("Icon")]
        CRawImage mIcon = null!;

        [Child("Name/Text")]
        CText nameTxt = null!;

        [Child("Pos/Text")]
        CText posTxt = null!;

        [Child("BuyPrice/Text")]
        CText buyPriceTxt = null!;

        [Child("PurchasePrice/Text")]
        CText purchasePriceTxt = null!;

        [Child("Capacity/Text")]
        CText capacityTxt = null!;

        [Child("RemainCount/Text")]
        CText remainCountTxt = null!;

        [Child("Gain/Text")]
        CText gainTxt = null!;

        [Child("Pos")]
        CButton gotoBtn = null!;

        [Child("TakeBtn")]
        CButton receiveBtn = null!;

        [Child("TakeBtn/Text")]
        CText gotoTxt = null!;

        DTradeHouseBaseDataInfo? mBaseData;

        public override void Init()
        {
            base.Init();
            receiveBtn.Clicked.Add(() => Raise(OnClickTaskEvent, m_data));
            gotoBtn.Clicked.Add(() =>
            {
                if (mBaseData is { } house)
                    TradePlaces.GoTo(house);
            });
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not TradeInfo offer)
                return;
            mBaseData = TradePlaces.Find(offer.targetTradeID);
            if (mBaseData is { } house)
            {
                nameTxt.text = TradePlaces.GoodsName(house);
                posTxt.text = Wording.Place(house.PosX, house.PosZ);
                API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, house.ItemID, "default");
            }
            var colorIndex = (int)offer.colorType;
            var color = colorIndex >= 0 && colorIndex < offerColors.Length ? offerColors[colorIndex] : offerColors[0];
            foreach (var text in new CText[] { nameTxt, buyPriceTxt, purchasePriceTxt, capacityTxt, remainCountTxt })
                text.Color = color;
            buyPriceTxt.text = Wording.FullAmount(offer.buyPrice);
            purchasePriceTxt.text = Wording.FullAmount(offer.purchasePrice);
            gainTxt.text = Wording.Amount(
                MerchantSkills.Profit(
                    SeaTrade.Profit(API.Role.TradeCap, offer.buyPrice, offer.purchasePrice),
                    GetSalesSkill(offer)
                )
            );
            var hasCapacity = API.Role.TradeCap >= offer.capacity;
            capacityTxt.text = hasCapacity
                ? Wording.FullAmount(offer.capacity)
                : API.Text.GetUIString("StaticsFontColorRed2", offer.capacity);
            remainCountTxt.text = API.Text.GetUIString("UI_Trade_Of", offer.remainCount, offer.completedCount);
            var trade = Trade?.tradeHouseTaskRecord.GetDataBySTTradeUID(offer.targetTradeID, offer.srcTradeID);
            var (buttonText, canClick) = trade switch
            {
                null => ("UI_Trade10", true), // "Take"
                { IsBack: true } => ("UI_Trade19", true), // "Unload"
                { TaskState: TradeStage.LacksCopper } => ("UI_Trade15", false), // "Needs copper"
                { TaskState: TradeStage.SailingBack } => ("UI_Trade17", false), // "Sails back"
                _ => ("UI_Trade16", false), // "On its way"
            };
            gotoTxt.text = API.Text.GetUIString(buttonText);
            receiveBtn.Interactable = canClick;
            receiveBtn.LooksDisabled = trade is null && BoursePanelService.GetObstacle(offer) is not null;
        }
    }
}
