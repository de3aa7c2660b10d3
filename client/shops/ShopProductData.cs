namespace Ordovan.GameLogic.Net;

/// <summary>
/// An offer in the mall, where players pay with copper and silver. Permanent offers come from shop_item_full.xml.
/// </summary>
public class MallItemInfo
{
    const int DefaultButtonType = 101;

    /// <summary>The id of the offer.</summary>
    public string productId { get; init; } = "";

    public string ItemID { get; init; } = "";

    /// <summary>The number of the tab times 100, plus the number of the group in it.</summary>
    public int ButtonType { get; init; }

    public CapitalType CapitalType { get; init; }

    /// <summary>The prices of a player's first purchase today, the second one, and so on.</summary>
    public int[] Price { get; init; } = [];

    /// <summary>How many of the item the player gets for the price.</summary>
    public int Amount { get; init; }

    /// <summary>How often a player can buy the offer each day, 0 for any number of times.</summary>
    public int LimitNum { get; init; }

    /// <summary>Not in use: whether the mall shows the offer.</summary>
    public int Show { get; init; }

    /// <summary>Whether the server has added the offer for today, as a <see cref="SpecialItemInfo"/>.</summary>
    public bool bYunying { get; init; }

    /// <summary>Not in use: whether the goods are bound to the player.</summary>
    public bool bBind { get; init; } = true;

    public static MallItemInfo Read(IReadOnlyDictionary<string, string> row)
    {
        return new()
        {
            productId = Text("ID"),
            ItemID = Text("ConfigID"),
            ButtonType =
                row.ContainsKey("ButtonType") && Number("ButtonType") == 0 ? DefaultButtonType : Number("ButtonType"),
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

/// <summary>An offer that the server adds for today.</summary>
public sealed class SpecialItemInfo : MallItemInfo
{
    /// <summary>Not in use: the name of the item is shown.</summary>
    public string strName { get; init; } = "";

    /// <summary>Not in use: the grade of the goods.</summary>
    public int iGrade { get; init; }

    /// <summary>Not in use: the price is also in <see cref="MallItemInfo.Price"/>.</summary>
    public int iPrice { get; init; }

    /// <summary>Not in use: the description of the item is shown.</summary>
    public string strDesc { get; init; } = "";

    /// <summary>Not in use: the item and its amount, as the server has sent them.</summary>
    public string strGoods { get; init; } = "";

    /// <summary>Not in use: the time when the sale begins, in seconds since 1970.</summary>
    public long strAddedTime { get; init; }

    /// <summary>The time when the sale ends, in seconds since 1970.</summary>
    public long strShelfTime { get; init; }

    /// <summary>Not in use: how often the player has bought the offer today.</summary>
    public int iBuyNum { get; set; }

    /// <summary>Not in use: the kind of the offer.</summary>
    public int iType { get; init; }

    /// <summary>Not in use: whether the offer is free of charge.</summary>
    public int mianDan { get; init; }

    /// <summary>The discount in percent. The price already includes it.</summary>
    public int Discount { get; init; }

    /// <summary>Not in use: the picture of the item is shown.</summary>
    public string strIconPath { get; init; } = "";
}

/// <summary>A gift for a certain VIP level.</summary>
public sealed record VipGiftData(int lv, string productId, string conifgId);

/// <summary>
/// All offers of the mall. They are sorted into tabs, and there into groups. A further tab, <see cref="RechargeKey"/>,
/// is reserved for products that cost real money. It has no offers and isn't shown.
/// </summary>
public sealed partial class ShopProductData
{
    // The groups in the tab for real money.
    public const int RechargeIndex = 0;
    public const int VipIndex = 1;

    const int GroupsPerTab = 100;
    const int MaxServerProducts = 500;
    const int ServerProductButtonType = 201;

    /// <summary>The offers by the numbers of their tab and their group.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<MallItemInfo>>> mProductDic { get; } = [];

    /// <summary>The number of the tab for real money.</summary>
    public int RechargeKey { get; private set; }

    /// <summary>Called when the offers of shop_item_full.xml have been replaced.</summary>
    public Action? onShopDataChange { get; set; }

    /// <summary>Returns whether a tab is the one for real money.</summary>
    public bool bRechargeKey(int key) => key == RechargeKey;

    /// <summary>Replaces all offers. An empty list is ignored.</summary>
    public void InitShopData(IReadOnlyCollection<MallItemInfo> items)
    {
        if (items.Count == 0)
            return;
        mProductDic.Clear();
        foreach (var item in items)
            Add2mProductDic(item);
        RechargeKey = Math.Max(0, mProductDic.Keys.Max()) + 1;
        mProductDic[RechargeKey] = new() { [RechargeIndex] = [], [VipIndex] = [] };
        onShopDataChange?.Invoke();
    }

    void Add2mProductDic(MallItemInfo item)
    {
        var tab = item.ButtonType / GroupsPerTab;
        var group = item.ButtonType % GroupsPerTab;
        mProductDic.TryAdd(tab, []);
        mProductDic[tab].TryAdd(group, []);
        mProductDic[tab][group].Add(item);
    }

    /// <summary>Replaces the offers that the server has added before with those of today.</summary>
    public void AddSpecialShopGoods(MallOffers offersOfToday)
    {
        DeleteYunyingData();
        foreach (var offer in offersOfToday.Offers.Take(MaxServerProducts))
        {
            var (item, amount) = MallOffer.ReadGoods(offer.Goods);
            Add2mProductDic(
                new SpecialItemInfo
                {
                    bYunying = true,
                    ButtonType = ServerProductButtonType,
                    ItemID = item,
                    Amount = amount,
                    Price = [offer.Price],
                    strIconPath = "Item/401/PItem4010014",
                    productId = offer.Id,
                    strName = offer.Name,
                    iGrade = offer.Grade,
                    iPrice = offer.Price,
                    strDesc = offer.Description,
                    LimitNum = offer.Limit,
                    strGoods = offer.Goods,
                    strAddedTime = offer.Begin,
                    strShelfTime = offer.End,
                    iBuyNum = offer.Bought,
                    iType = offer.Kind,
                    mianDan = offer.Free,
                    Discount = offer.Discount,
                    CapitalType = offer.Currency,
                }
            );
        }
    }

    /// <summary>
    /// Removes the offers that the server has added, and the tabs and groups that are empty without them.
    /// </summary>
    public void DeleteYunyingData()
    {
        foreach (var (tab, groups) in mProductDic.ToList())
        {
            if (bRechargeKey(tab))
                continue;
            foreach (var (group, items) in groups.ToList())
                if (items.RemoveAll(static item => item.bYunying) > 0 && items.Count == 0)
                    groups.Remove(group);
            if (groups.Count == 0)
                mProductDic.Remove(tab);
        }
    }
}
