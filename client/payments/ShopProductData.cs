/*
 * Keeps the mall's offers in nested dictionaries, first by tab and then by place, with a list at
 * each place because several offers may share one. InitShopData replaces everything with the given
 * items and then appends the tab for real money. AddSpecialShopGoods reads limited offers from a
 * server message and puts them among the others, after DeleteYunyingData has taken out the earlier
 * ones by their bYunying mark. InitShopData clears those too, so server offers have to be added
 * after it. RefreshYunyingHasBuy then counts purchases on them.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>An offer in the mall, where players pay with the game's currencies.</summary>
public class MallItemInfo
{
    /// <summary>
    /// Tab 1, place 1: 101 / 100 is 1 and 101 % 100 is 1.
    /// </summary>
    const int DefaultPlace = 101;

    public string productId { get; init; } = "";
    public string ItemID { get; init; } = "";

    /// <summary>The number of the tab times 100, plus the place in it.</summary>
    public int ButtonType { get; init; }
    public CapitalType CapitalType { get; init; }

    /// <summary>The prices of the first purchase, the second one, and so on.</summary>
    public int[] Price { get; init; } = [];
    public int Amount { get; init; }
    public int LimitNum { get; init; }
    public int Show { get; init; }

    /// <summary>Whether the offer comes from the server, not from the file.</summary>
    public bool bYunying { get; init; }
    /// <summary>
    /// Server offers don't set this, so they keep true.
    /// </summary>
    public bool bBind { get; init; } = true;

    public static MallItemInfo Read(IReadOnlyDictionary<string, string> row)
    {
        // A ButtonType column that reads as 0 becomes DefaultPlace, but a row without that column
        // doesn't. A missing bBind means true, while a present one must read as 1. A PriceRule of
        // "10,20,50" gives three prices, and a missing one gives an empty array.
        return new()
        {
            productId = Text("ID"),
            ItemID = Text("ConfigID"),
            ButtonType =
                row.ContainsKey("ButtonType") && Number("ButtonType") == 0 ? DefaultPlace : Number("ButtonType"),
            Amount = Number("Amount"),
            CapitalType = (CapitalType)Number("CapitalType"),
            LimitNum = Number("LimitNum"),
            Show = Number("Show"),
            bBind = !row.ContainsKey("bBind") || Number("bBind") == 1,
            Price = row.TryGetValue("PriceRule", out var prices)
                ? [.. prices.Split(',').Select(static price => Tolerant.Int(price))]
                : [],
        };

        string Text(string name) => row.GetValueOrDefault(name, "");
        int Number(string name) => Tolerant.Int(Text(name));
    }
}

/// <summary>An offer that the server adds for a limited time.</summary>
public sealed class SpecialItemInfo : MallItemInfo
{
    public string strName { get; init; } = "";
    public int iGrade { get; init; }
    /// <summary>
    /// The single price of a server offer; the inherited Price stays empty for these.
    /// </summary>
    public int iPrice { get; init; }
    public string strDesc { get; init; } = "";
    public string strGoods { get; init; } = "";
    public long strAddedTime { get; init; }
    public long strShelfTime { get; init; }
    /// <summary>
    /// Settable, unlike the rest, because RefreshYunyingHasBuy raises it after a purchase.
    /// </summary>
    public int iBuyNum { get; set; }
    public int iType { get; init; }
    public int mianDan { get; init; }
    public int Discount { get; init; }
    public string strIconPath { get; init; } = "";
}

/// <summary>A gift for a certain VIP level.</summary>
public sealed record VipGiftData(int lv, string productId, string conifgId);

/// <summary>The mall's offers by tab and by place in it. The tab for real money follows the others.</summary>
public sealed class ShopProductData
{
    public const int RechargeIndex = 0;
    public const int VipIndex = 1;
    const int PlacesPerTab = 100;
    /// <summary>
    /// Index of the first offer's first value in the message. The number of offers stands just
    /// before it, at index 3.
    /// </summary>
    const int First = 4;
    /// <summary>
    /// Must match the offsets 0 to 13 read in AddSpecialShopGoods, or each later offer would be
    /// read from the wrong index.
    /// </summary>
    const int ValuesPerProduct = 14;
    const int MaxServerProducts = 500;
    /// <summary>
    /// Tab 2, place 1, shared by all server offers.
    /// </summary>
    const int ServerProductPlace = 201;

    public OrderedDictionary<int, OrderedDictionary<int, List<MallItemInfo>>> mProductDic { get; } = [];
    /// <summary>
    /// Stays 0 until InitShopData has run with at least one item.
    /// </summary>
    public int RechargeKey { get; private set; }
    public Action? onShopDataChange { get; set; }

    public bool bRechargeKey(int key) => key == RechargeKey;

    /// <summary>Replaces all offers. An empty list is ignored.</summary>
    public void InitShopData(IReadOnlyCollection<MallItemInfo> items)
    {
        // Besides keeping the old offers, this guards the Max below, which throws when there are
        // no keys.
        if (items.Count == 0)
            return;
        mProductDic.Clear();
        foreach (var item in items)
            Add2mProductDic(item);
        // Needs the tabs filled first: with tabs 1, 2 and 5 the key becomes 6. The lower bound of
        // 0 keeps the key at 1 or more.
        RechargeKey = Math.Max(0, mProductDic.Keys.Max()) + 1;
        mProductDic[RechargeKey] = new() { [RechargeIndex] = [], [VipIndex] = [] };
        // Comes last, so that a listener already finds the new RechargeKey and its two empty
        // places.
        onShopDataChange?.Invoke();
    }

    void Add2mProductDic(MallItemInfo item)
    {
        // A ButtonType of 203 gives tab 2 and place 3.
        var tab = item.ButtonType / PlacesPerTab;
        var place = item.ButtonType % PlacesPerTab;
        if (!mProductDic.TryGetValue(tab, out var places))
            mProductDic[tab] = places = [];
        if (!places.TryGetValue(place, out var there))
            places[place] = there = [];
        there.Add(item);
    }

    /// <summary>Replaces the server's earlier offers with those in the message.</summary>
    public void AddSpecialShopGoods(VarStore args)
    {
        // Runs before the count is read, so a message with no offers still removes the earlier
        // ones.
        DeleteYunyingData();
        var count = Math.Min(args.GetInt(First - 1), MaxServerProducts);
        // Ends at the announced count or where a whole group no longer fits. With 32 values and a
        // count of 3, groups start at 4 and 18, and the third is dropped.
        for (var at = First; count > 0 && at + ValuesPerProduct <= args.GetCount(); at += ValuesPerProduct, count--)
            Add2mProductDic(
                new SpecialItemInfo
                {
                    bYunying = true,
                    ButtonType = ServerProductPlace,
                    Amount = 1,
                    strIconPath = "Item/401/PItem4010014",
                    productId = args.GetString(at),
                    strName = args.GetWideStr(at + 1),
                    iGrade = args.GetInt(at + 2),
                    iPrice = args.GetInt(at + 3),
                    strDesc = args.GetWideStr(at + 4),
                    LimitNum = args.GetInt(at + 5),
                    strGoods = args.GetString(at + 6),
                    strAddedTime = args.GetInt64(at + 7),
                    strShelfTime = args.GetInt64(at + 8),
                    iBuyNum = args.GetInt(at + 9),
                    iType = args.GetInt(at + 10),
                    mianDan = args.GetInt(at + 11),
                    Discount = args.GetInt(at + 12),
                    CapitalType = (CapitalType)args.GetInt(at + 13),
                }
            );
    }

    /// <summary>Removes the server's offers, and tabs and places that are empty without them.</summary>
    public void DeleteYunyingData()
    {
        // Enumerates a copy, because tabs are removed from the dictionary inside the loop; the
        // places below are copied for the same reason.
        foreach (var (tab, places) in mProductDic.ToList())
        {
            // The tab for real money must survive even with empty places.
            if (bRechargeKey(tab))
                continue;
            foreach (var (place, items) in places.ToList())
                if (items.RemoveAll(static item => item.bYunying) > 0 && items.Count == 0)
                    places.Remove(place);
            if (places.Count == 0)
                mProductDic.Remove(tab);
        }
    }

    public void RefreshYunyingHasBuy(string id, int num)
    {
        // If several server offers share the id, the last in tab and place order is taken. Without
        // a match nothing changes.
        var bought = mProductDic
            .Values.SelectMany(static places => places.Values)
            .SelectMany(static items => items)
            .OfType<SpecialItemInfo>()
            .LastOrDefault(item => item.productId == id);
        bought?.iBuyNum += num;
    }
}
