namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public sealed partial class ShopProductData
{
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
