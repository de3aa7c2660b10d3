namespace Ordovan.GameLogic.UI;

/// <summary>The limits of the player's trades, the merchants' hint, and a list of the trade houses.</summary>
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
        mGpScroll.On<InnerPerTradeData>(OnClickGotoEvent, static house =>
        {
            if (house.xmlInfo is { } row)
                TradePlaces.GoTo(row);
        });
    }

    /// <summary>Shows the limits, the hint and the trade houses.</summary>
    /// <param name="data">The overview of all trade houses, or null before the server has sent it.</param>
    public void UpdateUI(InnerTradeData? data)
    {
        mDailyTradeCountTxt.text = API.Role.TradesLeft.ToString();
        mMaxTradeCountTxt.text = API.Role.MaxFleets.ToString();
        var hint = data is null ? "" : GetHint(data);
        mLiuxingTxt.text = hint;
        InsertDialogContent(
            API.Text.GetUIString(
                "UI_Trade13", // "Trades left today: {0} of {1}. Fleets at once: {2}."
                API.Role.TradesLeft,
                API.Role.MaxTradesADay,
                API.Role.MaxFleets
            ),
            cleanPrevContent: true
        );
        InsertDialogContent(hint, cleanPrevContent: false);
        mGpScroll.Renew(SortHouses(data?.perDataList ?? []));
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
    /// Sorts the trade houses: first those where a fleet needs the player, then visible ones, then those from the
    /// merchants' hint, then by distance.
    /// </summary>
    static List<InnerPerTradeData> SortHouses(IEnumerable<InnerPerTradeData> houses) =>
        [
            .. houses
                .OrderByDescending(static house => house.xmlInfo is not null)
                .ThenByDescending(static house => house.isFleetWaiting)
                .ThenByDescending(static house => house.visible)
                .ThenByDescending(static house => house.bHighlight)
                .ThenBy(static house =>
                    house.xmlInfo is { } row ? IntVector2.Distance(API.Role.MainCityPos, new(row.PosX, row.PosZ)) : 0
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
            if (value is not InnerPerTradeData house)
                return;
            nameTxt.text = house.xmlInfo is { } row ? TradePlaces.HouseName(row) : "";
            nameTxt.Color = house.bHighlight ? hintColor : plainColor;
            if (house.isFleetWaiting)
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_FleetWaits");
            else if (house.maxCount > 0)
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_OrdersLeft", house.remainCount, house.maxCount);
            else
                taskCountTxt.text = API.Text.GetUIString("UI_Trade_Charts");
            mBtnFunTxt.text = API.Text.GetUIString(house.visible ? "UIGoto" : "UI_Trade_Fog");
        }
    }
}
