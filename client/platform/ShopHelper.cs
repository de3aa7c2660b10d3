namespace Ordovan.Core.Helpers;

public sealed class ShopHelper : BaseHelper
{
    public void InitShopData(string text) { }
}
