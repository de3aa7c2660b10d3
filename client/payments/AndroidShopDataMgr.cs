namespace Ordovan.GameLogic.Net;

/// <summary>
/// The shop data for the edition for Android, which is also the normal one for desktops. The prices in the player's
/// country come from the store of this channel.
/// </summary>
public sealed class AndroidShopDataMgr : ShopDataManager
{
    const char Between = ';';

    public override void RequestProductData()
    {
        if (Products.Count == 0)
            return;
        var ids = string.Join(Between, Products.Select(static product => product.ProductID));
        if (Config.strChannelUniqueName != HuaWeiChannelPay.ChannelId)
            AndroidJavaBridge.CallStaticRegister(
                AndroidMethodRegister.GET_SKU_DETAILS,
                AndroidMethodRegister.ANDROID_QUORL_CPLATFORMSUPPORT,
                ids
            );
        else
            Helper.Sdk.Pay.GetAndroidProductPrice(
                ids,
                string.Join(Between, Products.Select(TypeOf)),
                ChangePaymentConfigList
            );
    }

    /// <summary>
    /// Returns the store's type for a product: permanent and renewing products are sold in their own way.
    /// </summary>
    static string TypeOf(PaymentConfigData product) =>
        product.ID switch
        {
            "20up98" or "30up98" => "1",
            PayCards.Orders => "2",
            _ => "0",
        };

    /// <summary>Updates the prices with those from the store.</summary>
    void ChangePaymentConfigList(List<IAPProductInfo> prices)
    {
        foreach (var product in prices)
            SetProductPaymentPrice(product.pId, product.price);
    }

    /// <summary>Updates the prices with those from the store.</summary>
    /// <param name="strProducts">JSON objects from the store, separated by semicolons.</param>
    public void ChangeAndroidProductPrice(string strProducts)
    {
        foreach (var entry in strProducts.Split(Between, StringSplitOptions.RemoveEmptyEntries))
            if (
                Json.Read(entry) is { } product
                && Json.Text(product, "productId") is { Length: > 0 } id
                && Json.Text(product, "price") is { Length: > 0 } price
            )
                SetProductPaymentPrice(id, price);
    }
}
