using System.Xml;

namespace Ordovan.GameLogic.Net;

/// <summary>
/// The contents of shop_item_full.xml, such as the products that are sold for real money and the permanent offers of
/// the mall.
/// </summary>
public abstract partial class ShopDataManager
{
    /// <summary>The beginning of the names under which the store's prices are saved.</summary>
    const string SavedPrice = "iSIS";

    /// <summary>The id of a product that isn't sold in Arab countries.</summary>
    const string NotForArabs = "1";

    readonly List<PaymentConfigData> products = [];
    string lastProductList = "";

    /// <summary>Returns whether the platform's store sells this product.</summary>
    protected virtual bool IsSoldByStore(PaymentConfigData product) => true;

    /// <summary>
    /// Asks the platform's store for its prices. On platforms without a store, the prices of shop_item_full.xml are
    /// used.
    /// </summary>
    public virtual void RequestProductData() { }

    public IReadOnlyList<PaymentConfigData> Products => products;

    public ShopProductData Mall { get; } = new();

    /// <summary>The text keys of the mall's tabs, by the number of the tab.</summary>
    public IReadOnlyDictionary<string, string> MallBtnNames { get; private set; } = new Dictionary<string, string>();

    /// <summary>
    /// Reads all products and offers from shop_item_full.xml. Does nothing if the text is the same as last time.
    /// </summary>
    /// <param name="list">The text of the file.</param>
    public void Init(string list)
    {
        if (list == lastProductList)
            return;
        lastProductList = list;
        products.Clear();
        try
        {
            MallBtnNames = ShopList
                .Read(list, ShopList.MallTabs)
                .GroupBy(static row => row.GetValueOrDefault("ID", ""))
                .ToDictionary(static rows => rows.Key, static rows => rows.Last().GetValueOrDefault("TextName", ""));
            Mall.InitShopData([.. ShopList.Read(list, ShopList.Mall).Select(MallItemInfo.Read)]);
            foreach (var row in ShopList.Read(list))
                Add(row);
        }
        catch (XmlException e)
        {
            LogHelper.LogError("ShopDataManager::ReadXml --> ", e.Message);
        }
        if (products.Count > 0)
            RequestProductData();
    }

    void Add(IReadOnlyDictionary<string, string> row)
    {
        if (!row.ContainsKey("PayType") || Tolerant.Int(row["PayType"]) < 0)
            return;
        var product = new PaymentConfigData(row);
        if (LaunchInfo.bArab && product.ID == NotForArabs)
            return;
        if (LaunchInfo.bMiddleEast)
            product.ShowPrice = row.GetValueOrDefault("PersianPrice", "") + row.GetValueOrDefault("PersianName", "");
        if (Find(product.ID) is not null)
        {
            LogHelper.LogError("The shop's list has two products ", product.ID);
            return;
        }
        if (Prefs.Get(KeyOf(product.ProductID), "") is { Length: > 0 } known)
            product.ShowPrice = known;
        products.Add(product);
    }

    /// <summary>Returns the product with this ID of the game. The platform's store uses other IDs.</summary>
    public PaymentConfigData? Find(string id) => products.Find(product => product.ID == id);

    public PaymentConfigData? FindByProduct(string productId) =>
        products.Find(product => product.ProductID == productId);

    /// <summary>
    /// Returns the products for the shop's window. As long as the platform's store hasn't confirmed any, or some of its
    /// prices are outdated, this requests the prices again and returns all products, so that the window isn't empty.
    /// </summary>
    public IReadOnlyList<PaymentConfigData> Offers()
    {
        var sold = products.FindAll(IsSoldByStore);
        var offers = sold.FindAll(static product => product.PayType is >= PayType.Diamond and <= PayType.Fund);
        if (offers.Count > 0 && HaveSameCurrency(sold))
            return offers;
        RequestProductData();
        return products;
    }

    /// <summary>
    /// Returns whether all prices begin with the same sign. Otherwise some are outdated, because a store only sells in
    /// one currency.
    /// </summary>
    static bool HaveSameCurrency(IEnumerable<PaymentConfigData> sold) =>
        sold.Where(static product => product.ShowPrice.Length > 1)
            .Select(static product => product.ShowPrice[0])
            .Distinct()
            .Count() <= 1;

    /// <summary>Sets the store's price for a product, and saves it for the next start.</summary>
    public virtual void SetProductPaymentPrice(string productId, string price)
    {
        Prefs.Set(KeyOf(productId), price);
        foreach (var product in products)
            if (product.ProductID == productId)
                product.ShowPrice = price;
    }

    static string KeyOf(string productId) => SavedPrice + productId.Replace('.', '_');
}

/// <summary>
/// The products in the editions whose stores don't tell their prices. The prices are those of shop_item_full.xml.
/// </summary>
public sealed class PCShopDataMgr : ShopDataManager;
