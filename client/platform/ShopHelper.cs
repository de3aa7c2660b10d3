namespace Ordovan.Core.Helpers;

public sealed class ShopHelper : BaseHelper;
