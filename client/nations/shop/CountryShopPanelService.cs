/*
 * Links the nation's shop window to the server's messages and the player's purchase record. Query
 * asks for the stock, and ShopDataBack turns the answer into a new CountryShopData for the panel.
 * Later stock messages and record changes update the goods in that object and work out their
 * status again through GetUnlockStatus. Until the first answer mCountryShopData is null, and both
 * kinds of update do nothing.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window of the nation's shop, whose stock all members share.</summary>
public sealed class CountryShopPanelService : AllianceWindowService<CountryShopPanel>
{
    readonly CountryShopRecord mCountryShopRecord = new();
    /// <summary>
    /// Null until the first stock answer. Each full answer replaces the whole object, and smaller
    /// updates change it in place.
    /// </summary>
    CountryShopData? mCountryShopData;

    static DNationShopDataSer? Offers => Tables.Get<DNationShopDataSer>();
    static List<DShopWaresUnlockInfo> mShopWaresUnlockInfo =>
        Tables.Get<DShopWaresUnlockSer>()?.GetShopWaresUnlockInfoList(API.Role.WorldType) ?? [];

    /// <summary>Returns whether the player's alliance has a nation's shop. If not, a message says why.</summary>
    public static bool CheckAccess()
    {
        var areShopsOpen = API.GameFunc.GetUpdateModuleGameFuncSate(
            SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP
        );
        if (areShopsOpen && API.Role.GuildState >= NationRanks.Duchy)
            return true;
        // If the shops are open, only the rank can have failed, so that choice alone picks the
        // right text.
        API.CommonUI.ShowMsgBox(
            // "Only members of a nation can trade at its market." / "Nations have no market in this world."
            API.Text.GetUIString(areShopsOpen ? "CountryShopPanel016" : "CountryShopPanel012"),
            MessageBoxType.OK
        );
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mCountryShopRecord, OnRecordChange);
        Receive<NationShopGoods>(AllianceAnswers.SC_GUILD_QUERY_SHOP_WARES_RESULT, ShopDataBack);
        Receive<int>(AllianceAnswers.SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE, static award =>
        {
            // An award without an offer in the table shows no award window.
            if (Offers?.GetByAwardId(award) is { } bought)
                API.CommonUI.ShowAwardPanel([bought.AwardId.ToString()]);
        });
        Receive(AllianceAnswers.SC_GUILD_QUERY_SHOP_UPDATE_NOTICE, Query);
        Receive<NationShopGood>(AllianceAnswers.SC_GUILD_NATION_SHOP_UNITINFO, OnStockChanged);
        Follow(RolePropertyManager.EXPLOITCUR, () => Shown?.FreshExploit(API.Role.ExploitCur));
        Follow(RolePropertyManager.CurAtkCityValue, () => Shown?.OnCurAtkCityValueChange());
        // The stock depends on how many famous cities the nation holds.
        FollowAlliance(Query);
        Request(Query);
    }

    protected override void OnPanel(CountryShopPanel panel)
    {
        // Both values in the tuple are read when the function runs, not when the button is
        // clicked, so they reflect the stock and record of that moment.
        panel.On<CountryShopItem>(CountryShopPanel.OnGetShopItemClickEvent, good =>
            SingleRequest.Send(
                panel.BuyButton,
                () => (good.LeftBuyTimes, mCountryShopRecord.Data?.Count),
                () => Helper.Net.Send(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, good.ShopID),
                UISoundCode.system_buy_sure
            )
        );
        // A good's status depends on the time since the player joined, which grows without any
        // message, so it is also worked out again here.
        panel.On(CountryShopPanel.HourPassed, OnRecordChange);
    }

    static void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_SHOP_WARES);

    void OnStockChanged(NationShopGood stock)
    {
        // Ends here if no stock has arrived yet or the award isn't among the listed goods. The
        // index lets the panel refresh just that cell.
        if (mCountryShopData?.GetCountryShopItemByID(stock.Award, out var cellIndex) is not { } good)
            return;
        good.LeftBuyTimes = stock.Left;
        good.MaxBuyTimes = stock.Most;
        // Needs the new LeftBuyTimes, so it comes after the assignments above.
        good.UnlockStatus = GetUnlockStatus(good.ShopID, good.LeftBuyTimes);
        Shown?.FreshCellData(good, cellIndex);
    }

    void ShopDataBack(NationShopGoods goods)
    {
        // Create this first, because GetUnlockStatus below reads it.
        mCountryShopData = new()
        {
            TotalBuyTimes = goods.PurchasesOfDay,
            BuyTimes = mCountryShopRecord.Data?.Count ?? 0,
            CityNum = goods.FamousCities,
            JoinTime = goods.JoinedAt,
        };
        foreach (var stock in goods.Goods)
            if (Offers?.GetByAwardId(stock.Award) is { } offer)
            {
                // An offer missing from the table never gets here, and a good whose TakeReward
                // returns false is left out of the list.
                var good = CreateGood(offer, stock);
                if (good.TakeReward(offer.AwardId.ToString()))
                    mCountryShopData.CountryShopItemList1.Add(good);
            }
        Shown?.InitData(mCountryShopData, mShopWaresUnlockInfo);
    }

    CountryShopItem CreateGood(DNationShopDataInfo offer, NationShopGood stock)
    {
        var (currency, price) = NationShopRules.PriceOf(
            offer.MoneyType,
            offer.MoneyNum,
            offer.ExploitNum,
            offer.AtkCityNum
        );
        return new()
        {
            ShopID = offer.AwardId,
            JoinLimit = offer.JoinLimit,
            LeftBuyTimes = stock.Left,
            MaxBuyTimes = stock.Most,
            PriceType = currency,
            Price = price,
            UnlockStatus = GetUnlockStatus(offer.AwardId, stock.Left),
        };
    }

    /// <summary>
    /// Returns whether an offer can be bought. If several reasons are against it, the most important one is returned.
    /// </summary>
    public CountryShopItemStatus GetUnlockStatus(int shopID, int leftBuyTimes)
    {
        // Without shop data or a table row there is nothing to check, so the offer counts as
        // buyable.
        if (mCountryShopData is not { } shop || Offers?.GetByAwardId(shopID) is not { } offer)
            return CountryShopItemStatus.GUILD_SHOP_WARES_STATE_CAN_BUY;
        // The time in the nation is the server's time minus JoinTime. One row for this offer in
        // today's record is enough to count as bought today.
        return NationShopRules.StatusOf(
            GameTime.GetServerTimestamp - shop.JoinTime,
            offer.JoinLimit,
            hasBoughtToday: mCountryShopRecord.GetCountryShopRecordData(offer.AwardId) is not null,
            shop.BuyTimes,
            shop.TotalBuyTimes,
            leftBuyTimes
        );
    }

    void OnRecordChange()
    {
        // A record change before the first answer isn't lost, because ShopDataBack reads the
        // record's count itself.
        if (mCountryShopData is not { } shop)
            return;
        shop.BuyTimes = mCountryShopRecord.Data?.Count ?? 0;
        foreach (var good in shop.CountryShopItemList1)
            good.UnlockStatus = GetUnlockStatus(good.ShopID, good.LeftBuyTimes);
        // With a total of 5 and 2 rows in the record, the panel gets 3.
        Shown?.FreshLeftBuyTimes(shop.TotalBuyTimes - shop.BuyTimes);
    }
}
