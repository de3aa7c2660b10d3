namespace Ordovan.GameLogic.Net;

// Members that nothing uses yet.
public partial class MallItemInfo
{
    /// <summary>Not in use: whether the mall shows the offer.</summary>
    public int Show { get; init; }

    /// <summary>Not in use: whether the goods are bound to the player.</summary>
    public bool bBind { get; init; } = true;

    /// <summary>Not in use: whether the server has added the offer for today.</summary>
    public bool bYunying => this is SpecialItemInfo;
}

public sealed partial class SpecialItemInfo
{
    /// <summary>Not in use: the name of the offer. The mall shows the name of the item instead.</summary>
    public string strName => offer.Name;

    /// <summary>Not in use: the grade of the goods.</summary>
    public int iGrade => offer.Grade;

    /// <summary>Not in use: the price with the discount.</summary>
    public int iPrice => offer.Price;

    /// <summary>Not in use: the description of the offer. The mall shows that of the item instead.</summary>
    public string strDesc => offer.Description;

    /// <summary>Not in use: the item's id and the amount, separated by a colon.</summary>
    public string strGoods => offer.Goods;

    /// <summary>Not in use: the same as <see cref="EndTime"/>.</summary>
    public long strShelfTime => EndTime;

    /// <summary>Not in use: the time when the sale begins, in seconds since 1970.</summary>
    public long strAddedTime => offer.Begin;

    /// <summary>Not in use: how often the player has bought the offer today.</summary>
    public int iBuyNum { get; set; } = offer.Bought;

    /// <summary>Not in use: the kind of the offer.</summary>
    public int iType => offer.Kind;

    /// <summary>Not in use: whether the offer is free of charge.</summary>
    public int mianDan => offer.Free;

    /// <summary>Not in use: the picture of the offer. The mall shows that of the item instead.</summary>
    public string strIconPath => "Item/401/PItem4010014";
}

public sealed partial class ShopProductData
{
    // The groups in a tab for real money.
    public const int RechargeIndex = 0;
    public const int VipIndex = 1;

    /// <summary>Not in use: the number of a tab for products that cost real money. It comes after all others.</summary>
    public int RechargeKey => mProductDic.Keys.DefaultIfEmpty().Max() + 1;

    /// <summary>Not in use: whether a tab is the one for real money.</summary>
    public bool bRechargeKey(int key) => key == RechargeKey;

    /// <summary>Not in use. Removes the offers that the server has added.</summary>
    public void DeleteYunyingData() => RemoveOffersOfToday();

    /// <summary>Not in use. Adds purchases to those of an offer that the server has added.</summary>
    public void RefreshYunyingHasBuy(string id, int num)
    {
        var bought = mProductDic
            .Values.SelectMany(static groups => groups.Values)
            .SelectMany(static items => items)
            .OfType<SpecialItemInfo>()
            .LastOrDefault(item => item.productId == id);
        bought?.iBuyNum += num;
    }
}
