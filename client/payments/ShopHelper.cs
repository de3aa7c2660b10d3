using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>Products and prices for all windows that sell something.</summary>
public sealed partial class ShopHelper : BaseHelper
{
    ShopDataManager? shopDataManager;

    public override void OnSystemLoad()
    {
        shopDataManager =
            LaunchInfo.bIPhone ? new iOSShopDataMgr()
            : LaunchInfo.bAndroid ? new AndroidShopDataMgr()
            : new PCShopDataMgr();
        base.OnSystemLoad();
    }

    public override void OnSystemDestroy()
    {
        base.OnSystemDestroy();
        shopDataManager = null;
    }

    /// <summary>
    /// Reads the list of products that the server has sent. If the text is empty, the list in the game's files is used.
    /// </summary>
    public void InitShopData(string text)
    {
        Config.SetShopList(text);
        shopDataManager?.Init(
            text.Length > 0 ? text : (Helper.Asset.LoadAsset(ShopList.PackedPath) as TextAsset)?.Text ?? ""
        );
    }

    /// <summary>Downloads the server's list again, because it may have changed since the game was started.</summary>
    public void FreshShopListFile(bool bDomainAddress)
    {
        if (Config.strShopItemFullName.Length == 0)
            return;
        WebStreamLoader.Instance.ReadStream(
            $"{Config.GetResServerPath(bDomainAddress)}/Config/{Config.strShopItemFullName}.xml",
            (_, status, text, _) =>
            {
                if (status == WebLoadStatus.WLS_SUCCESS)
                    InitShopData(text);
            }
        );
    }

    /// <summary>
    /// Whether this server sells anything for real money. Windows must check this before they mention purchases.
    /// Without sales, everything can be earned by playing.
    /// </summary>
    public bool HasStore =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP_PAY)
        && ShopList.IsOpen(API.Text.GetGameConfigString(ShopList.Setting), shopDataManager?.Products.Count ?? 0);

    /// <summary>The products on offer, in the order of shop_item_full.xml.</summary>
    public IReadOnlyList<PaymentConfigData> Offers => shopDataManager?.Offers() ?? [];

    public ShopProductData? Mall => shopDataManager?.Mall;

    /// <summary>Returns the name of a tab of the mall, or an empty text if it has none.</summary>
    public string NameOfTab(int number) =>
        shopDataManager?.MallBtnNames.GetValueOrDefault(number.ToString(CultureInfo.InvariantCulture))
            is { Length: > 0 } key
            ? API.Text.GetUIString(key)
            : "";

    /// <summary>Returns the product with this id, or null if it isn't sold.</summary>
    public PaymentConfigData? FindProduct(string id) => shopDataManager?.Find(id);

    /// <summary>Returns the product with this ID in the platform's store, or null.</summary>
    public PaymentConfigData? FindProductOfStore(string productId) => shopDataManager?.FindByProduct(productId);

    /// <summary>Updates the prices with those from the Android store.</summary>
    /// <param name="strProducts">JSON objects from the store, separated by semicolons.</param>
    public void ChangeAndroidProductPrice(string strProducts) =>
        (shopDataManager as AndroidShopDataMgr)?.ChangeAndroidProductPrice(strProducts);
}
