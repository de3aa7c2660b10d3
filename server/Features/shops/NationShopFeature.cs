/*
 * Keeps one stock of goods per nation and sells it to the members. Register's per-second check
 * calls Fill for each nation, which returns early unless the day has changed or the number of
 * famous cities has risen, so new days and conquests need no event of their own. The stock lives
 * on the alliance, while a player's purchases live on their role. OnBuy changes both and sends the
 * new stock to the members who are online.
 */
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The shops of nations. Each sells new goods to its members every day, and more of them with each famous city. The
/// stock is shared, so what one member buys is gone for the others.
/// </summary>
sealed class NationShopFeature(LocalServer server) : IFeature
{
    const int UsualGoods = 6;
    /// <summary>
    /// The units of each good, shared by the whole nation. As a member can buy a good only once a
    /// day, five different members can get it.
    /// </summary>
    const int Stock = 5;
    const int PurchasesOfDay = 3;
    const string Bought = RecordNameDefine.NATION_SHOP_BUY_REC;

    /// <summary>The currencies, in the order of their numbers in <see cref="NationPrices"/>.</summary>
    static readonly string[] currencies = ["", "Copper", "Silver", "ExploitCur", "CurAtkCityValue"];

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_QUERY_SHOP_WARES, (session, _) => Tell(session));
        router.On(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, (session, args) => OnBuy(session, args.Int()));
        router.EveryDay(static player =>
        {
            // The purchases belong to the player, so joining another nation on the same day
            // doesn't reset the limit. The list is copied because rows are removed during the
            // loop.
            foreach (var row in player.Role.NationPurchases.ToList())
                row.Table.Remove(row);
        });
        router.EverySecond(_ =>
        {
            foreach (var alliance in server.World.All<Alliance>())
                if (Nations.IsNation(alliance))
                    Fill(alliance);
        });
    }

    static NationShopDataConfig? Offer(int award) => GameTables.Get<NationShopDataConfig>().Find("AwardId", award);

    // ---------- goods

    /// <summary>
    /// Fills the shop for a new day. Most goods are drawn by weight, but those for famous cities are always on sale. If
    /// the nation takes a city during the day, the good for that city is added immediately.
    /// </summary>
    void Fill(Alliance alliance)
    {
        // Lower than any number of cities, so the first call of a day passes the check below even
        // for a nation with no famous city, and rows with a WonderCount of 0 are included.
        const int none = -1;
        var goods = alliance.Goods;
        var today = server.Clock.Day;
        var cities = FamousCities.Of(alliance).Count;
        var isNew = alliance.GoodsDay != today;
        var before = isNew ? none : alliance.GoodsCities;
        // GoodsCities is the highest number reached today. A nation that loses a city and takes it
        // back gets no second delivery.
        if (cities <= before)
            return;
        alliance.GoodsDay = today;
        alliance.GoodsCities = cities;
        if (isNew)
            foreach (var row in goods.ToList())
                goods.Remove(row);
        var wares = GameTables.Get<ShopWaresUnlockConfig>().Rows;
        var world = WorldTypes.LatestChange(
            wares.Select(static row => row.WorldType),
            WorldTypes.Of(Eras.Now(server.World))
        );
        // Only the steps that are new since the last call count. If the number rises from 2 to 4,
        // these are the rows for 3 and 4.
        var unlocked = wares
            .Where(row => row.WorldType == world && row.WonderCount > before && row.WonderCount <= cities)
            .ToList();
        foreach (var award in unlocked.SelectMany(static row => row.AwardID))
            Add(int.Parse(award));
        // This comes after the goods for cities have been added, so that none of them is drawn
        // again. Goods with a Rate of 0 can't be drawn and only get here through a city.
        var left = GameTables
            .Get<NationShopDataConfig>()
            .Rows.Where(row =>
                row.Rate > 0 && goods.Find(other => other.Award == row.AwardId) is null && !NeedsOtherEra(row.AwardId)
            )
            .ToList();
        // A new day brings 6 goods plus the extra ones of the unlocked rows; later in the day only
        // the extra ones are added. The loop ends early when nothing is left to draw.
        for (
            var count = (isNew ? UsualGoods : 0) + unlocked.Sum(static row => row.AddPlainShopCount);
            count > 0 && left.Count > 0;
            count--
        )
        {
            var drawn = Chance.Draw(left, static row => row.Rate)!;
            left.Remove(drawn);
            Add(drawn.AwardId);
        }
        foreach (var session in Members(alliance))
            session.Reply(AllianceAnswers.SC_GUILD_QUERY_SHOP_UPDATE_NOTICE);

        void Add(int award)
        {
            // A good that is already on sale keeps its remaining stock instead of getting a second
            // row.
            if (goods.Find(row => row.Award == award) is null)
                goods.Add(
                    new()
                    {
                        Award = award,
                        Left = Stock,
                        Most = Stock,
                    }
                );
        }
    }

    /// <summary>
    /// Returns whether a good contains lessons of masters although the current era has no such lessons.
    /// </summary>
    bool NeedsOtherEra(int award)
    {
        var training = GameTables.Get<HeroTrainConfig>();
        return training.Find("Era", Eras.Now(server.World)) is null
            && Rewards.Of(award).Exists(drop => training.Find("ConsumeItem", drop.Id) is not null);
    }

    /// <summary>
    /// Members who are offline have no session, and OfType drops these nulls.
    /// </summary>
    IEnumerable<Session> Members(Alliance alliance) =>
        Alliances
            .MembersOf(server.World, alliance)
            .Select(member => server.Sessions.GetValueOrDefault(member.Player))
            .OfType<Session>();

    /// <summary>Sends the goods. For an alliance that isn't a nation yet, the list is empty.</summary>
    static void Tell(Session session)
    {
        var alliance = Alliances.Of(session.Me);
        IReadOnlyList<AllianceGood> goods = alliance is not null && Nations.IsNation(alliance) ? alliance.Goods : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_SHOP_WARES_RESULT,
            new NationShopGoods
            {
                PurchasesOfDay = goods.Count > 0 ? PurchasesOfDay : 0,
                FamousCities = alliance is null ? 0 : FamousCities.Of(alliance).Count,
                JoinedAt = alliance is null ? 0 : Alliances.MemberRow(alliance, session.Me)!.Joined,
                Goods = [.. goods.Select(Describe)],
            }
        );
    }

    static NationShopGood Describe(AllianceGood good) =>
        new()
        {
            Award = good.Award,
            Left = good.Left,
            Most = good.Most,
        };

    // ---------- buying

    void OnBuy(Session session, int award)
    {
        // The conditions are checked in order, and payment comes last because Costs.Pay takes the
        // price. Nothing may refuse the purchase after it. The join limit counts elapsed time
        // since Joined, not changes of date.
        var bought = session.Role.NationPurchases;
        if (
            Alliances.Of(session.Me) is not { } alliance
            || !Nations.IsNation(alliance)
            || Offer(award) is not { } offer
            || alliance.Goods.Find(row => row.Award == award) is not { } good
        )
            session.Refuse("CountryShopPanel011");
        else if (
            session.Clock.Now - Alliances.MemberRow(alliance, session.Me)!.Joined
            < offer.Long("JoinLimit") * ServerDays.Seconds
        )
            session.Refuse("CountryShop_Newcomer", offer.JoinLimit);
        else if (good.Left < 1 || bought.Find(row => row.AwardId == award) is not null)
            session.Refuse("CountryShopPanel011");
        else if (bought.Count >= PurchasesOfDay)
            session.Refuse("sys_weekmonty_reward_num_error");
        else if (
            NationPrices.Of(offer.MoneyType, offer.MoneyNum, offer.ExploitNum, offer.AtkCityNum) is var (kind, price)
            && Costs.Pay(session, (currencies[kind], price))
        )
        {
            good.Left -= 1;
            bought.Add(new() { AwardId = award });
            Rewards.Give(session.Me, Rewards.Of(award));
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.GoodsBought,
                AliLogEventType.AlliaEvent,
                session.Me.Name,
                $"{award}"
            );
            server.Events.Tell(session.Me, GameEvent.Bought, "NationShopData");
            session.Reply(AllianceAnswers.SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE, award);
            foreach (var member in Members(alliance))
                member.Reply(AllianceAnswers.SC_GUILD_NATION_SHOP_UNITINFO, Describe(good));
        }
    }
}
