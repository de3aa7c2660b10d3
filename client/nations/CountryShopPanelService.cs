/*
 * Asks the server for the shop's stock, turns the answer into offers with the help of the local
 * tables, and hands them to the window. OnGoods replaces the whole stock in mCountryShopData, and
 * later messages change its offers in place. GetUnlockStatus decides each offer's state from that
 * stock, the table and the record of purchases, so it is run again when the record changes, a
 * single offer is updated or an hour passes.
 */
using Common;
using static Ordovan.GameLogic.Service.CountryShopItemStatus;

namespace Ordovan.GameLogic.Service;

/// <summary>The window of the nation's shop, whose stock all members share.</summary>
public sealed class CountryShopPanelService : AllianceWindowService<CountryShopPanel>
{
    /// <summary>
    /// Positions in the server's message: index 2 tells the kind of answer, and its values begin at
    /// 3. In the stock list, offers begin at 7 and take three values each: id, portions left and
    /// maximum.
    /// </summary>
    const int First = 3;
    const int Goods = 7;
    const int ValuesOfGood = 3;

    readonly CountryShopRecord mCountryShopRecord = new();
    CountryShopData? mCountryShopData;

    static DNationShopDataSer? Offers => Tables.Get<DNationShopDataSer>();
    static List<DShopWaresUnlockInfo> mShopWaresUnlockInfo =>
        Tables.Get<DShopWaresUnlockSer>()?.GetShopWaresUnlockInfoList(API.Role.WorldType) ?? [];

    /// <summary>Returns whether the player can use such a shop. If not, a message says why.</summary>
    public static bool CheckAccess()
    {
        const int nation = 2;
        var areShopsOpen = API.GameFunc.GetUpdateModuleGameFuncSate(
            SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP
        );
        if (areShopsOpen && API.Role.GuildState >= nation)
            return true;
        // A closed shop is reported before a missing rank, so the player of an alliance below
        // state 2 reads about the rank only while shops are open.
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString(areShopsOpen ? "CountryShopPanel016" : "CountryShopPanel012"),
            MessageBoxType.OK
        );
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mCountryShopRecord, OnRecordChange);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, ShopDataBack);
        Follow(RolePropertyManager.EXPLOITCUR, () => Shown?.FreshExploit(API.Role.ExploitCur));
        Follow(RolePropertyManager.CurAtkCityValue, () => Shown?.OnCurAtkCityValueChange());
        // The stock depends on how many famous cities the nation holds.
        FollowMembers(Query);
        Request(Query);
    }

    protected override void OnPanel(CountryShopPanel panel)
    {
        // The pair is read through a function, so each call gives the current stock and number of
        // purchases rather than those at the click.
        panel.On<CountryShopItem>(CountryShopPanel.OnGetShopItemClickEvent, good =>
            Spending.Send(
                panel.BuyButton,
                () => (good.LeftBuyTimes, mCountryShopRecord.Data?.Count),
                () => Helper.Net.Send(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, good.ShopID),
                UISoundCode.system_buy_sure
            )
        );
        // The lock for new members ends through the passing of time, without a message from the
        // server, so the states are worked out again each hour.
        panel.On(CountryShopPanel.HourPassed, OnRecordChange);
    }

    static void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_SHOP_WARES);

    void ShopDataBack(VarStore args)
    {
        // Other kinds of answer on this shared message are ignored, as are purchases and updates
        // whose offer isn't found.
        switch ((AllianceAnswers)args.GetInt(2))
        {
            case AllianceAnswers.SC_GUILD_QUERY_SHOP_WARES_RESULT:
                OnGoods(args);
                break;
            case AllianceAnswers.SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE
                when Offers?.GetByAwardId(args.GetInt(First)) is { } bought:
                API.CommonUI.ShowAwardPanel([bought.AwardId.ToString()]);
                break;
            case AllianceAnswers.SC_GUILD_QUERY_SHOP_UPDATE_NOTICE:
                // The notice is used only as a signal. The new stock comes with the answer to this
                // query.
                Query();
                break;
            case AllianceAnswers.SC_GUILD_NATION_SHOP_UNITINFO
                when mCountryShopData?.GetCountryShopItemByID(args.GetInt(First), out var cell) is { } good:
                (good.LeftBuyTimes, good.MaxBuyTimes) = (args.GetInt(First + 1), args.GetInt(First + 2));
                // Needs the LeftBuyTimes set just before, or the state would follow the old stock.
                good.UnlockStatus = GetUnlockStatus(good.ShopID, good.LeftBuyTimes);
                Shown?.FreshCellData(good, cell);
                break;
        }
    }

    void OnGoods(VarStore args)
    {
        // Create this first, because GetUnlockStatus below reads it.
        mCountryShopData = new()
        {
            TotalBuyTimes = args.GetInt(First),
            BuyTimes = mCountryShopRecord.Data?.Count ?? 0,
            CityNum = args.GetInt(First + 1),
            JoinTime = args.GetInt64(First + 2),
        };
        // An incomplete group at the end is skipped: with 12 values the offer at 7 is read, but
        // the one at 10 would need 13.
        for (var at = Goods; at + ValuesOfGood <= args.GetCount(); at += ValuesOfGood)
        {
            // Offers without a row in the local table are left out, as are those whose reward is
            // empty, so the list can be shorter than the server's.
            if (Offers?.GetByAwardId(args.GetInt(at)) is not { } row)
                continue;
            var price = NationPrices.Of(row.MoneyType, row.MoneyNum, row.ExploitNum, row.AtkCityNum);
            var good = new CountryShopItem
            {
                ShopID = row.AwardId,
                JoinLimit = row.JoinLimit,
                LeftBuyTimes = args.GetInt(at + 1),
                MaxBuyTimes = args.GetInt(at + 2),
            };
            (good.PriceType, good.Price, good.UnlockStatus) = (
                price.Kind,
                price.Amount,
                GetUnlockStatus(good.ShopID, good.LeftBuyTimes)
            );
            if (good.TakeReward(row.AwardId.ToString()))
                mCountryShopData.CountryShopItemList1.Add(good);
        }
        Shown?.InitData(mCountryShopData, mShopWaresUnlockInfo);
    }

    /// <summary>
    /// Returns whether an offer can be bought. If several reasons are against it, the most important one is returned.
    /// </summary>
    public CountryShopItemStatus GetUnlockStatus(int shopID, int leftBuyTimes)
    {
        // Without stock or a table row there is nothing to check, and the offer counts as
        // available.
        if (mCountryShopData is not { } shop || Offers?.GetByAwardId(shopID) is not { } offer)
            return GUILD_SHOP_WARES_STATE_CAN_BUY;
        // With a JoinLimit of 2, the offer is locked until twice ServerDays.Seconds have passed
        // since JoinTime, and opens at exactly that moment. The cast makes the multiplication 64
        // bits wide.
        if (GameTime.GetServerTimestamp - shop.JoinTime < (long)offer.JoinLimit * ServerDays.Seconds)
            return GUILD_SHOP_WARES_STATE_LOCK;
        // Comes before the checks of count and stock, so an offer bought today is shown as bought
        // even when it has also sold out.
        if (mCountryShopRecord.GetCountryShopRecordData(offer.AwardId) is not null)
            return GUILD_SHOP_WARES_STATE_IS_BUY;
        if (shop.TotalBuyTimes <= shop.BuyTimes)
            return GUILD_SHOP_WARES_STATE_NO_COUNT;
        return leftBuyTimes < 1 ? GUILD_SHOP_WARES_STATE_NO_STOCK : GUILD_SHOP_WARES_STATE_CAN_BUY;
    }

    void OnRecordChange()
    {
        // The record can change before the first stock has arrived. Nothing is lost then, because
        // OnGoods reads the number of purchases itself.
        if (mCountryShopData is not { } shop)
            return;
        shop.BuyTimes = mCountryShopRecord.Data?.Count ?? 0;
        foreach (var good in shop.CountryShopItemList1)
            good.UnlockStatus = GetUnlockStatus(good.ShopID, good.LeftBuyTimes);
        Shown?.FreshLeftBuyTimes(shop.TotalBuyTimes - shop.BuyTimes);
    }
}
