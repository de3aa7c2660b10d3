namespace Ordovan.Core.Helpers;

/// <summary>Products and prices, for whoever sells something.</summary>
public sealed class ShopHelper : BaseHelper
{
    ShopDataManager? shopDataManager;

    public override void OnSystemLoad()
    {
        shopDataManager = LaunchInfo.bIPhone ? new iOSShopDataMgr() : LaunchInfo.bAndroid ? new AndroidShopDataMgr() : new PCShopDataMgr();
        base.OnSystemLoad();
    }

    public override void OnSystemDestroy()
    {
        base.OnSystemDestroy();
        shopDataManager = null;
    }

    public void InitShopData(string text) => shopDataManager?.Init(text);

    /// <summary>What may be offered now, in the order of the shop's file.</summary>
    public IReadOnlyList<PaymentConfigData> PaymentConfigDict => shopDataManager?.Offers() ?? [];

    /// <summary>Null when it is not sold.</summary>
    public PaymentConfigData? GetPaymentConfigData(string id) => shopDataManager?.Find(id);
    public string GetAppProduceId(string id) => shopDataManager?.Find(id)?.ProductID ?? "";
    public PaymentConfigData? GetProduceIndexByAppProduceId(string productId) => shopDataManager?.FindByProduct(productId);

    /// <summary>False when there is no shop to ask.</summary>
    public bool RequestProductData()
    {
        shopDataManager?.RequestProductData();
        return shopDataManager is not null;
    }

    public void ChangeAndroidProductPrice(string products) => (shopDataManager as AndroidShopDataMgr)?.ChangeAndroidProductPrice(products);
}
