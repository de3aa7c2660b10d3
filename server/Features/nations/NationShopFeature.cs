using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The shops of nations. Each sells new goods to its members every day, and more of them if the nation holds many
/// famous cities. The stock is shared, so what one member buys is gone for the others.
/// </summary>
sealed class NationShopFeature(LocalServer server) : IFeature
{
    /// <summary>The number of goods that are chosen at random for each day, without those for famous cities.</summary>
    const int GoodsPerDay = 6;

    /// <summary>How many pieces of each good the nation's members can buy together.</summary>
    const int StockPerGood = 5;

    const int MaxPurchasesPerDay = 3;

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_QUERY_SHOP_WARES, (session, _) => SendGoods(session));
        router.On<int>(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, OnBuy);
        router.EveryDay(static player => player.Role.NationPurchases.Clear());
        router.EverySecond(_ =>
        {
            foreach (var alliance in server.World.All<Alliance>())
                if (Nations.IsNation(alliance))
                    Fill(alliance);
        });
    }

    // ---------- goods

    /// <summary>
    /// Fills the shop for a new day. Most goods are chosen at random by their weights, but those for famous cities are
    /// always on sale. If the nation takes a city during the day, any goods for it are added immediately.
    /// </summary>
    void Fill(Alliance alliance)
    {
        const int none = -1;
        var today = server.World.Day;
        var cities = FamousCities.Of(alliance).Count;
        var isNewDay = alliance.GoodsDay != today;
        var citiesWithGoods = isNewDay ? none : alliance.GoodsCities;
        if (cities <= citiesWithGoods)
            return;
        alliance.GoodsDay = today;
        alliance.GoodsCities = cities;
        if (isNewDay)
            alliance.Goods.Clear();
        var newGoods = GoodsForCities(citiesWithGoods, cities);
        foreach (var award in newGoods.SelectMany(static goods => goods.AwardID))
            AddGood(alliance, int.Parse(award));
        var drawCount = newGoods.Sum(static goods => goods.AddPlainShopCount);
        DrawGoods(alliance, isNewDay ? GoodsPerDay + drawCount : drawCount);
        foreach (var session in Alliances.OnlineMembersOf(server, alliance))
            session.Reply(AllianceAnswers.SC_GUILD_QUERY_SHOP_UPDATE_NOTICE);
    }

    /// <summary>Returns the goods that a nation gets in addition for its famous cities.</summary>
    /// <param name="earlierCities">The number of famous cities for which the nation already has its goods.</param>
    List<ShopWaresUnlockConfig> GoodsForCities(int earlierCities, int cities)
    {
        var rows = GameTables.Get<ShopWaresUnlockConfig>().Rows;
        var worldType = WorldTypes.LatestChange(
            rows.Select(static row => row.WorldType),
            WorldTypes.Of(Eras.Now(server.World))
        );
        return
        [
            .. rows.Where(row =>
                row.WorldType == worldType && row.WonderCount > earlierCities && row.WonderCount <= cities
            ),
        ];
    }

    /// <summary>Adds a number of goods, which are chosen at random by their weights.</summary>
    void DrawGoods(Alliance alliance, int count)
    {
        var otherGoods = GameTables
            .Get<NationShopDataConfig>()
            .Rows.Where(offer => offer.Rate > 0 && !HasGood(alliance, offer.AwardId) && !NeedsOtherEra(offer.AwardId))
            .ToList();
        for (; count > 0 && otherGoods.Count > 0; count--)
        {
            var drawnGood = Chance.Draw(otherGoods, static offer => offer.Rate)!;
            otherGoods.Remove(drawnGood);
            AddGood(alliance, drawnGood.AwardId);
        }
    }

    static bool HasGood(Alliance alliance, int award) => alliance.Goods.Exists(good => good.Award == award);

    static void AddGood(Alliance alliance, int award)
    {
        if (!HasGood(alliance, award))
            alliance.Goods.Add(
                new()
                {
                    Award = award,
                    Left = StockPerGood,
                    Most = StockPerGood,
                }
            );
    }

    /// <summary>
    /// Returns whether a good contains lessons of masters although the current era has no such lessons.
    /// </summary>
    bool NeedsOtherEra(int award)
    {
        var training = GameTables.Get<MasterTrainingConfig>();
        return training.Find("Era", Eras.Now(server.World)) is null
            && Rewards.Of(award).Exists(drop => training.Find("ConsumeItem", drop.Id) is not null);
    }

    /// <summary>Sends the goods. The list is empty for players who don't belong to a nation.</summary>
    static void SendGoods(Session session)
    {
        var alliance = Alliances.Of(session.Me);
        IReadOnlyList<AllianceGood> goods = alliance is not null && Nations.IsNation(alliance) ? alliance.Goods : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_SHOP_WARES_RESULT,
            new NationShopGoods
            {
                PurchasesOfDay = goods.Count > 0 ? MaxPurchasesPerDay : 0,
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
        if (
            Alliances.Of(session.Me) is not { } alliance
            || !Nations.IsNation(alliance)
            || GameTables.Get<NationShopDataConfig>().Find("AwardId", award) is not { } offer
            || alliance.Goods.Find(good => good.Award == award) is not { } good
        )
        {
            session.Refuse("CountryShopPanel011"); // "This is sold out."
            return;
        }
        if (NationShopRules.WhyNotBuy(StatusOf(session, alliance, offer, good)) is { } refusal)
        {
            session.Refuse(refusal, offer.JoinLimit);
            return;
        }
        var (currency, price) = NationShopRules.PriceOf(
            offer.MoneyType,
            offer.MoneyNum,
            offer.ExploitNum,
            offer.AtkCityNum
        );
        if (!Costs.Pay(session, (Currencies.IdOf(currency), price)))
            return;
        good.Left -= 1;
        session.Role.NationPurchases.Add(new() { AwardId = award });
        Rewards.Give(session.Me, Rewards.Of(award));
        Alliances.AddToLog(alliance, session.Clock.Now, AllianceLogEvent.GoodsBought, session.Me.Name, $"{award}");
        server.Events.Tell(session.Me, GameEvent.Bought, Shops.NationGoods);
        session.Reply(AllianceAnswers.SC_GUILD_QUERY_BUY_SHOP_WARES_SUCCE, award);
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(AllianceAnswers.SC_GUILD_NATION_SHOP_UNITINFO, Describe(good));
    }

    static CountryShopItemStatus StatusOf(
        Session session,
        Alliance alliance,
        NationShopDataConfig offer,
        AllianceGood good
    )
    {
        var purchases = session.Role.NationPurchases;
        return NationShopRules.StatusOf(
            session.Clock.Now - Alliances.MemberRow(alliance, session.Me)!.Joined,
            offer.JoinLimit,
            hasBoughtToday: purchases.Exists(purchase => purchase.AwardId == good.Award),
            purchases.Count,
            MaxPurchasesPerDay,
            good.Left
        );
    }
}
