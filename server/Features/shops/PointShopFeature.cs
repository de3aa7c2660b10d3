using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Two shops that take points, one for exploit and one for victories in the arena. New goods come every day, or at once
/// for silver.
/// </summary>
sealed class PointShopFeature : IFeature
{
    const int Places = 8;
    const int Sold = 1;

    /// <param name="Terms">The setting with the price of new goods in silver, and how often they can be bought in a
    /// day.</param>
    /// <param name="Renewed">The property that counts how often the player has bought new goods today.</param>
    sealed record Shop(string Goods, string Places, string Terms, string Renewed);

    /// <summary>The shops by their numbers in messages.</summary>
    static readonly Dictionary<int, Shop> shops = new()
    {
        [1] = new("ShopExploit", "ExploitShopRec", "ExploitShopCfg", "ExploitRefCount"),
        [2] = new("ShopArena", "ArenaShopRec", "ArenaShopCfg", "ArenaRefCount"),
    };

    public void Register(Router router)
    {
        router.On(ShopOrders.C2S_SUB_MSG_SHOP_BUY, (session, args) =>
        {
            var number = args.Int();
            if (shops.TryGetValue(number, out var shop))
                OnBuy(session, number, shop, args.Int());
        });
        router.On(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, (session, args) =>
        {
            if (shops.TryGetValue(args.Int(), out var shop))
                OnRenew(session, shop);
        });
        router.EveryDay(player =>
        {
            foreach (var shop in shops.Values)
            {
                player.Thing[shop.Renewed] = 0;
                Fill(player, shop);
            }
        });
    }

    static void OnBuy(Session session, int number, Shop shop, int index)
    {
        var offer = GameTables.Get(shop.Goods).Find("Index", index);
        var place = offer is null ? null : session.Role.Table(shop.Places).RowBy("index", offer.Int("ID"));
        if (place is null || place.Int("state") == Sold)
            session.Refuse("UIMarketPanel001");
        // The player could use it when the shop was filled, but may have got it elsewhere since.
        else if (!Needs(session.Me, offer!))
            session.Refuse("UIShop_NoUse");
        else if (Shops.Sell(session, offer!))
        {
            place["state"] = Sold;
            session.Server.Events.Tell(session.Me, GameEvent.Bought, shop.Goods);
            session.Reply(ShopAnswers.S2C_SUB_MSG_SHOP_BUY, number, index);
        }
    }

    static void OnRenew(Session session, Shop shop)
    {
        var terms = GameTables.Get("GameConfig").Find("ID", shop.Terms)!.List("Value");
        var bought = session.Role.Int(shop.Renewed);
        if (bought >= int.Parse(terms[1]))
            session.Refuse("UI_ShopMeritorious_04");
        else if (!Purse.PayMoney(session.Me, Purse.Silver, int.Parse(terms[0])))
            session.Refuse("UISpeedUpLessMoney");
        else
        {
            session.Role[shop.Renewed] = bought + 1;
            Fill(session.Me, shop);
        }
    }

    /// <summary>Fills a shop with goods that the player can use. The arena keeps some for higher grades.</summary>
    static void Fill(Player player, Shop shop) =>
        Shops.Fill(
            player.Thing.Table(shop.Places),
            GameTables
                .Get(shop.Goods)
                .Rows.Where(row =>
                    (shop.Goods != "ShopArena" || row.Int("GradeLevel") <= Arena.GradeOf(player)) && Needs(player, row)
                ),
            Places
        );

    /// <summary>
    /// Returns whether the player has a use for a good. Otherwise they would pay for something that stays in their bag
    /// for ever.
    /// </summary>
    static bool Needs(Player player, PlainRow offer)
    {
        var item = offer["GetRes"].Split(':')[1];
        return PortraitFeature.NeedsFrame(player, item)
            && Fragments.NeedsAwakening(player, item)
            && (Rewards.One(item, 1).Kind != DropKind.Hero || Heroes.IsCardUseful(player, item));
    }
}
