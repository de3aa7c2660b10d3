using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Shared code of shops whose goods change.</summary>
public static class Shops
{
    // The names of tables with goods or purchases. GameEvent.Bought uses them as ids, which are saved in the totals of
    // players.
    public const string MarketGoods = "MarketGoods";
    public const string ExploitGoods = "ShopExploit";
    public const string ConquerGoods = "ConquerShop";
    public const string NationGoods = "NationShopData";
    public const string MallPurchases = "mall_rec";

    /// <summary>
    /// Fills a shop with a number of different goods, which are chosen at random by their weights. Goods without a
    /// weight come first, because they are always on sale. Existing rows are changed instead of replaced, so that an
    /// open window keeps its list.
    /// </summary>
    /// <param name="kept">Number of rows at the beginning that stay as they are.</param>
    public static void Fill(Table<ShopSlot> slots, IEnumerable<PlainRow> goods, int count, int kept = 0)
    {
        var keptGoods = slots.Take(kept).Select(static slot => slot.Index).ToHashSet();
        var otherGoods = goods.Where(good => !keptGoods.Contains(good.Int("ID"))).ToList();
        for (var index = kept; index < count && otherGoods.Count > 0; index++)
        {
            var drawnGood = otherGoods.Find(static good => good.Int("Weight") == 0)
                ?? Chance.Draw(otherGoods, static good => good.Int("Weight"))!;
            otherGoods.Remove(drawnGood);
            var slot = slots.ElementAtOrDefault(index) ?? slots.Add(new());
            slot.Index = drawnGood.Int("ID");
            slot.State = false;
        }
        while (slots.Count > count)
            slots.Remove(slots[^1]);
    }

    public static (string Id, int Count) PriceOf(PlainRow offer) => Read(offer["CostRes"]);

    public static (string Id, int Count) GoodsOf(PlainRow offer) => Read(offer["GetRes"]);

    /// <summary>Reads a price or goods, which tables write as "kind:id:count".</summary>
    static (string Id, int Count) Read(string text)
    {
        var parts = text.Split(':');
        return (parts[1], int.Parse(parts[2]));
    }

    /// <summary>Takes the price of an offer and gives the goods, or tells the player what they lack.</summary>
    public static bool Sell(Session session, PlainRow offer)
    {
        var (currency, price) = PriceOf(offer);
        if (!Costs.Pay(session, (currency, price)))
            return false;
        var (goods, count) = GoodsOf(offer);
        Rewards.Give(session.Me, [Rewards.One(goods, count)]);
        return true;
    }
}
