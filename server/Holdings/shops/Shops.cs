using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Shared code of shops whose goods change.</summary>
static class Shops
{
    /// <summary>
    /// Draws a number of different goods by their weights. Goods without a weight come first, because they are always
    /// on sale. Existing rows are changed instead of replaced, so that an open window keeps its list.
    /// </summary>
    /// <param name="kept">Number of rows at the beginning that stay as they are.</param>
    public static void Fill(Table places, IEnumerable<PlainRow> offers, int count, int kept = 0)
    {
        var keptOffers = places.Rows.Take(kept).Select(static row => row.GetInt("index")).ToHashSet();
        var left = offers.Where(offer => !keptOffers.Contains(offer.Int("ID"))).ToList();
        for (var place = kept; place < count && left.Count > 0; place++)
        {
            var drawn = left.Find(static row => row.Int("Weight") == 0)
                ?? Chance.Draw(left, static row => row.Int("Weight"))!;
            left.Remove(drawn);
            var row = place < places.Rows.Count ? places.Rows[place] : places.Add();
            row["index"] = drawn.Int("ID");
            row["state"] = 0;
        }
        while (places.Rows.Count > count)
            places.Remove(places.Rows[^1]);
    }

    /// <summary>
    /// Takes the price of an offer and gives the goods, or tells the player what they lack. The table has price and
    /// goods in the format "kind:id:count".
    /// </summary>
    public static bool Sell(Session session, PlainRow offer)
    {
        var cost = Read("CostRes");
        var goods = Read("GetRes");
        if (!Costs.Pay(session, (cost.Id, cost.Count)))
            return false;
        Rewards.Give(session.Me, [Rewards.One(goods.Id, goods.Count)]);
        return true;

        (string Id, int Count) Read(string column)
        {
            var parts = offer[column].Split(':');
            return (parts[1], int.Parse(parts[2]));
        }
    }
}
