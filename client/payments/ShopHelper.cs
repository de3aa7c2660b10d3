using System.Globalization;
using Common;

namespace Ordovan.Core.Helpers;

/// <summary>Products and prices, for whoever sells something.</summary>
public sealed class ShopHelper : BaseHelper
{
    const string Packed = "Config/Xml/shop_item_full";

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

    /// <summary>Without a list from the server, the one that the game brings along.</summary>
    public void InitShopData(string text) => shopDataManager?.Init(text.Length > 0 ? text : (Helper.Asset.LoadAsset(Packed) as TextAsset)?.Text ?? "");

    /// <summary>Fetches the server's list again: it may have another one since the game began.</summary>
    public void FreshShopListFile(bool bDomainAddress)
    {
        if (Config.strShopItemFullName.Length == 0) return;
        WebStreamLoader.Any.ReadStream($"{Config.GetResServerPath(bDomainAddress)}/Config/{Config.strShopItemFullName}.xml", (_, status, text, _) =>
        {
            if (status != WebLoadStatus.WLS_SUCCESS) return;
            Config.SetShopList(text);
            InitShopData(text);
        });
    }

    /// <summary>Whether anything is sold for money here. Ask this before a window speaks of purchases: where nobody sells, all is open by play.</summary>
    public bool Sells => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP_PAY)
        && ShopList.Sells(API.Text.GetGameConfigString(ShopList.Setting), shopDataManager?.Products.Count ?? 0);

    /// <summary>What may be offered now, in the order of the shop's file.</summary>
    public IReadOnlyList<PaymentConfigData> PaymentConfigDict => shopDataManager?.Offers() ?? [];

    public ShopProductData? Mall => shopDataManager?.Mall;
    public string NameOfShelf(int number) =>
        shopDataManager?.MallBtnNames.GetValueOrDefault(number.ToString(CultureInfo.InvariantCulture)) is { Length: > 0 } key
            ? API.Text.GetUIString(key) : "";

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
