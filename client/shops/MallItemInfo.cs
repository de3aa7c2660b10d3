namespace Ordovan.GameLogic.Net;

/// <summary>
/// An offer in the mall, where players pay with copper and silver. Permanent offers come from shop_item_full.xml.
/// </summary>
public partial class MallItemInfo(MallTerms terms)
{
    /// <summary>The place of offers for which the file says 0: the first group of the first tab.</summary>
    const int DefaultButtonType = 101;

    /// <summary>The id of the offer.</summary>
    public string productId => terms.Id;

    public string ItemID => terms.Item;

    /// <summary>The number of the tab times 100, plus the number of the group in it.</summary>
    public int ButtonType { get; init; }

    public CapitalType CapitalType => terms.Currency;

    /// <summary>The prices of a player's first purchase today, the second one, and so on.</summary>
    public int[] Price => terms.Prices;

    /// <summary>How many of the item the player gets for the price.</summary>
    public int Amount => terms.Amount;

    /// <summary>How often a player can buy the offer each day, 0 for any number of times.</summary>
    public int LimitNum => terms.Limit;

    public static MallItemInfo Read(IReadOnlyDictionary<string, string> row)
    {
        var place = Tolerant.Int(row.GetValueOrDefault("ButtonType", ""));
        return new(MallTerms.Read(row, static number => Tolerant.Int(number)))
        {
            ButtonType = place == 0 && row.ContainsKey("ButtonType") ? DefaultButtonType : place,
        };
    }
}

/// <summary>An offer that the server adds for today.</summary>
public sealed partial class SpecialItemInfo(MallOffer offer) : MallItemInfo(offer.ReadTerms())
{
    /// <summary>The time when the sale ends, in seconds since 1970.</summary>
    public long EndTime => offer.End;

    /// <summary>The discount in percent. The price already includes it.</summary>
    public int Discount => offer.Discount;
}

/// <summary>All offers of the mall. They are sorted into tabs, and there into groups.</summary>
public sealed partial class ShopProductData
{
    const int GroupsPerTab = 100;

    /// <summary>The place of today's offers: the first group of the second tab.</summary>
    const int ServerProductButtonType = 201;

    /// <summary>The offers by the numbers of their tab and their group.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<MallItemInfo>>> mProductDic { get; } = [];

    /// <summary>Called when the offers of shop_item_full.xml have been replaced.</summary>
    public Action? onShopDataChange { get; set; }

    /// <summary>Replaces all offers. An empty list is ignored.</summary>
    public void InitShopData(IReadOnlyCollection<MallItemInfo> items)
    {
        if (items.Count == 0)
            return;
        mProductDic.Clear();
        foreach (var item in items)
            Add2mProductDic(item);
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
        RemoveOffersOfToday();
        foreach (var offer in offersOfToday.Offers)
            Add2mProductDic(new SpecialItemInfo(offer) { ButtonType = ServerProductButtonType });
    }

    /// <summary>
    /// Removes the offers that the server has added, and the tabs and groups that are empty without them.
    /// </summary>
    void RemoveOffersOfToday()
    {
        foreach (var (tab, groups) in mProductDic.ToList())
        {
            foreach (var (group, items) in groups.ToList())
                if (items.RemoveAll(static item => item is SpecialItemInfo) > 0 && items.Count == 0)
                    groups.Remove(group);
            if (groups.Count == 0)
                mProductDic.Remove(tab);
        }
    }
}
