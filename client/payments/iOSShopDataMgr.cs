namespace Ordovan.GameLogic.Net;

/// <summary>The products of the App Store, which confirms each by sending its price.</summary>
public sealed class iOSShopDataMgr : ShopDataManager
{
    const int RequestDataFromiOSCountLimit = 10;
    const float requestAppDataTimerGap = 5;

    readonly HashSet<string> confirmed = [];
    int RequestDataFromiOSCount;
    float lastRequestAppDataTimer = float.NegativeInfinity;

    protected override bool IsSoldByStore(PaymentConfigData product) => confirmed.Contains(product.ProductID);

    public override void RequestProductData() => Ask(Products);

    /// <summary>
    /// Requests the prices of these products, unless the last request was sent less than <see
    /// cref="requestAppDataTimerGap"/> seconds ago.
    /// </summary>
    void Ask(IReadOnlyCollection<PaymentConfigData> products)
    {
        if (products.Count == 0 || Time.RealNow - lastRequestAppDataTimer < requestAppDataTimerGap)
            return;
        lastRequestAppDataTimer = Time.RealNow;
        Helper.Sdk.Pay.iOSGetProductsList(
            string.Join(';', products.Select(static product => product.ProductID)),
            ChangePaymentConfigList
        );
    }

    /// <summary>
    /// Updates the prices with those from the App Store. If the answer was slow, this also requests the missing prices
    /// again, but only a limited number of times.
    /// </summary>
    void ChangePaymentConfigList(List<IAPProductInfo> prices)
    {
        foreach (var product in prices)
        {
            confirmed.Add(product.pId);
            SetProductPaymentPrice(product.pId, product.price);
        }
        if (++RequestDataFromiOSCount < RequestDataFromiOSCountLimit)
            Ask([.. Products.Where(product => !IsSoldByStore(product))]);
    }
}
