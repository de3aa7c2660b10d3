using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Two shops in which players pay with points: one takes exploit, the other one takes points from the arena. They get
/// new goods every day, and whenever the player pays silver for that.
/// </summary>
sealed class PointShopFeature : IFeature
{
    const string ArenaGoods = "ShopArena";

    /// <summary>The number of goods that a shop offers at the same time.</summary>
    const int GoodsAtOnce = 8;

    /// <param name="GoodsTable">The name of the table with all goods that the shop can offer.</param>
    /// <param name="TermsSetting">The name of the setting with the <see cref="NewGoodsTerms"/>.</param>
    /// <param name="SlotsOf">Returns the goods that the shop offers to a player now.</param>
    /// <param name="GetRefreshes">Returns how often a player has bought new goods today.</param>
    sealed record Shop(
        ShopType Type,
        string GoodsTable,
        string TermsSetting,
        Func<Role, Table<ShopSlot>> SlotsOf,
        Func<Role, int> GetRefreshes,
        Action<Role, int> SetRefreshes
    );

    static readonly Shop[] shops =
    [
        new(
            ShopType.SHOP_TYPE_EXPLOIT,
            Shops.ExploitGoods,
            NewGoodsTerms.ExploitShop,
            static role => role.ExploitShopSlots,
            static role => role.ExploitRefCount,
            static (role, count) => role.ExploitRefCount = count
        ),
        new(
            ShopType.SHOP_TYPE_ARENA,
            ArenaGoods,
            NewGoodsTerms.ArenaShop,
            static role => role.ArenaShopSlots,
            static role => role.ArenaRefCount,
            static (role, count) => role.ArenaRefCount = count
        ),
    ];

    public void Register(Router router)
    {
        router.On<BuyShopGoods>(ShopOrders.C2S_SUB_MSG_SHOP_BUY, static (session, order) =>
        {
            if (FindShop(order.Shop) is { } shop)
                OnBuy(session, shop, order.Goods);
        });
        router.On<ShopType>(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, static (session, type) =>
        {
            if (FindShop(type) is { } shop)
                OnRefresh(session, shop);
        });
        router.EveryDay(static player =>
        {
            foreach (var shop in shops)
            {
                shop.SetRefreshes(player.Role, 0);
                Fill(player, shop);
            }
        });
    }

    static Shop? FindShop(ShopType type) => Array.Find(shops, shop => shop.Type == type);

    static void OnBuy(Session session, Shop shop, int index)
    {
        var good = GameTables.Get(shop.GoodsTable).Find("Index", index);
        var id = good?.Int("ID");
        // A slot's Index is the ID of its goods. The player's order contains their column Index instead.
        var slot = shop.SlotsOf(session.Role).Find(slot => slot.Index == id);
        if (good is null || slot is null || slot.State)
            session.Refuse(MarketRules.Sold);
        // The player could use this good when the shop was filled, but may have got it elsewhere since.
        else if (!CanUse(session.Me, good))
            session.Refuse("UIShop_NoUse");
        else if (Shops.Sell(session, good))
        {
            slot.State = true;
            session.Server.Events.Tell(session.Me, GameEvent.Bought, shop.GoodsTable);
            session.Reply(ShopAnswers.S2C_SUB_MSG_SHOP_BUY, new BoughtShopGoods { Shop = shop.Type, Goods = index });
        }
    }

    static void OnRefresh(Session session, Shop shop)
    {
        var terms = NewGoodsTerms.Read(GameTables.TextSetting(shop.TermsSetting));
        var refreshes = shop.GetRefreshes(session.Role);
        if (!terms.CanBuyAgain(refreshes))
            session.Refuse(MarketRules.NoMoreNewGoods);
        else if (Costs.Pay(session, (Currencies.Silver, terms.Cost)))
        {
            shop.SetRefreshes(session.Role, refreshes + 1);
            Fill(session.Me, shop);
        }
    }

    /// <summary>
    /// Fills a shop with goods that the player can use. Some goods of the arena's shop are only for players with a
    /// higher grade.
    /// </summary>
    static void Fill(Player player, Shop shop)
    {
        var goods = GameTables.Get(shop.GoodsTable).Rows.Where(good => CanUse(player, good));
        if (shop.GoodsTable == ArenaGoods)
            goods = goods.Where(good => good.Int("GradeLevel") <= Arena.GradeOf(player));
        Shops.Fill(shop.SlotsOf(player.Role), goods, GoodsAtOnce);
    }

    /// <summary>
    /// Returns whether the player has a use for a good. Otherwise they would pay for something that stays in their bag
    /// for ever.
    /// </summary>
    static bool CanUse(Player player, PlainRow good)
    {
        var item = Shops.GoodsOf(good).Id;
        return PortraitFeature.HasUseFor(player, item)
            && Fragments.HasUseFor(player, item)
            && (Rewards.One(item, count: 1).Kind != DropKind.Hero || Heroes.IsCardUseful(player, item));
    }
}
