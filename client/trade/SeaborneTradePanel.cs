namespace Ordovan.GameLogic.UI;

/// <summary>The limits of the player's voyages, the merchants' hint, and a list of the harbours.</summary>
[Layout("SeaborneTradePanel")]
public sealed class SeaborneTradePanel : FFBasePanel
{
    /// <summary>Raised with the trade house that the player wants to see on the map.</summary>
    public const int OnClickGotoEvent = 1100;

    [Child("FF/G/CouldTradeToday/Text")]
    CText mDailyTradeCountTxt = null!;

    [Child("FF/G/MaxTrade/Text")]
    CText mMaxTradeCountTxt = null!;

    [Child("FF/G/Liuxing/Text")]
    CText mLiuxingTxt = null!;

    [Child("FF/GPList/GPScroll")]
    LoopVerticalScrollRect mGpScroll = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mGpScroll.SetCellClass<SeaborneTradeTaskCell>();
        mGpScroll.On<InnerPerTradeData>(OnClickGotoEvent, static harbour =>
        {
            if (harbour.xmlInfo is { } house)
                TradePlaces.GoTo(house);
        });
    }

    /// <summary>Shows the limits, the hint and the harbours.</summary>
    /// <param name="data">The overview of all harbours, or null before the server has sent it.</param>
    public void UpdateUI(InnerTradeData? data)
    {
        var remainingVoyages = Math.Max(
            0,
            API.Role.TradeHouseTaskMaxCompleteCount - API.Role.TradeHouseTaskCompleteCount
        );
        mDailyTradeCountTxt.text = remainingVoyages.ToString();
        mMaxTradeCountTxt.text = API.Role.TradeHouseTaskMaxDispatchCount.ToString();
        var hint = data is null ? "" : GetHint(data);
        mLiuxingTxt.text = hint;
        InsertDialogContent(
            API.Text.GetUIString(
                "UI_Trade13", // "Trades left today: {0} of {1}. Fleets at once: {2}."
                remainingVoyages,
                API.Role.TradeHouseTaskMaxCompleteCount,
                API.Role.TradeHouseTaskMaxDispatchCount
            ),
            cleanPrevContent: true
        );
        InsertDialogContent(hint, cleanPrevContent: false);
        mGpScroll.Renew(SortHarbours(data?.perDataList ?? []));
    }

    static string GetHint(InnerTradeData data)
    {
        if (data.pubPropType is < InnerTradeData.PubPropType.Two or > InnerTradeData.PubPropType.Four)
            return API.Text.GetSysString("tradehouse_broadcast_id_0"); // "The merchants have news."
        var placeName = "";
        if (data.nickName.Length > 0)
            placeName = API.Text.GetRegionString(data.nickName);
        else if (data.pubPropSuperRegionID != 0)
            placeName = API.Text.GetRegionString(PlaceNames.Region(data.pubPropSuperRegionID));
        else if (TradePlaces.Find(data.pubPropTradeID) is { } house)
            placeName = TradePlaces.HouseName(house);
        return API.Text.GetSysString($"tradehouse_broadcast_id_{(int)data.pubPropType}", placeName);
    }

    /// <summary>
    /// Sorts the harbours: first those where a fleet needs the player, then visible ones, then those from the
    /// merchants' hint, then by distance.
    /// </summary>
    static List<InnerPerTradeData> SortHarbours(IEnumerable<InnerPerTradeData> harbours) =>
        [
            .. harbours
                .OrderByDescending(static harbour => harbour.xmlInfo is not null)
                .ThenByDescending(static harbour => harbour.isFleetWaiting)
                .ThenByDescending(static harbour => harbour.visible)
                .ThenByDescending(static harbour => harbour.bHighlight)
                .ThenBy(static harbour =>
                    harbour.xmlInfo is { } house
                        ? IntVector2.Distance(API.Role.MainCityPos, new(house.PosX, house.PosZ))
                        : 0
                ),
        ];

    /// <summary>A trade house in the list, with a button that shows it on the map.</summary>
    [Layout("SeaborneTradeTaskCell")]
    public sealed class SeaborneTradeTaskCell : ScrollCellBase
    {
        static readonly Color plainColor = new(0.93f, 0.89f, 0.8f);
        static readonly Color hintColor = new(0.45f, 0.85f, 0.45f);

        [Child("Name/Text")]
        CText nameTxt = null!;

        [Child("TaskCount/Text")]
        CText taskCountTxt = null!;

        [Child("BtnFun")]
        CButton acceptBtn = null!;

        [Child("BtnFun/Text")]
        CText mBtnFunTxt = null!;

        public override void Init()
        {
            base.Init();
            acceptBtn.Clicked.Add(() => Raise(OnClickGotoEvent, m_data));
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not InnerPerTradeData harbour)
                return;
            nameTxt.text = harbour.xmlInfo is { } house ? TradePlaces.HouseName(house) : "";
            nameTxt.Color = harbour.bHighlight ? hintColor : plainColor;
            if (harbour.isFleetWaiting)
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_FleetWaits");
            else if (harbour.maxCount > 0)
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_OrdersLeft", harbour.remainCount, harbour.maxCount);
            else
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_Charts");
            mBtnFunTxt.text = API.Text.GetUIString(harbour.visible ? "UIGoto" : "UI_Trade_Fog");
        }
    }
}
