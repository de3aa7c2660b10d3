namespace Ordovan.Core.Helpers;

/// <summary>A shell: answers empty until things are sold for money.</summary>
public sealed class ShopHelper : BaseHelper
{
    /// <summary>Null when it is not sold.</summary>
    public PaymentConfigData? GetPaymentConfigData(string id) => null;
    public void InitShopData(string text) { }
    /// <summary>False when there is no shop to ask.</summary>
    public bool RequestProductData() => false;
    public void ChangeAndroidProductPrice(string products) => Shell.Note("The shop");
}
