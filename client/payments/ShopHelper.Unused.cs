namespace Ordovan.Core.Helpers;

// Older names, and members that nothing calls yet.
public sealed partial class ShopHelper
{
    public IReadOnlyList<PaymentConfigData> PaymentConfigDict => Offers;

    public PaymentConfigData? GetPaymentConfigData(string id) => FindProduct(id);

    public PaymentConfigData? GetProduceIndexByAppProduceId(string productId) => FindProductOfStore(productId);

    /// <summary>Asks the platform's store for its prices.</summary>
    public bool RequestProductData()
    {
        shopDataManager?.RequestProductData();
        return shopDataManager is not null;
    }

    public string GetAppProduceId(string id) => shopDataManager?.Find(id)?.ProductID ?? "";
}
