using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>Purchases through the platform's store. Nothing is for sale in this version yet: the store's answers end here.</summary>
public sealed class PaySevice : IPlatformService
{
    public delegate void OnCreateOrderHandler(string orderNo, string extra, string errorCode);
    public delegate void OnPayHandler(string status, string orderId, string errorMessage);

    static readonly string[] answers =
    [
        "OnAndroidRequestAppPriceResult", "onPaymentCreateOrderNo", "onPaySuccess", "onPayFail", "onPayCancel", "PLATFORM_CALLBACK_HUAWEI_PRODUCT_DELIVER",
        "PLATFORM_CALLBACK_HUAWEI_CONSUME_POINT_SUCCESS", "PLATFORM_CALLBACK_HUAWEI_CONSUME_POINT_FAILED", "PLATFORM_CALLBACK_HUAWEI_ONLINE_TIME_CHECK",
        "PLATFORM_CALLBACK_HUAWEI_CANT_CREATE_ORDER_BY_ADULT_FALSE",
    ];

    public override void CreateService()
    {
        foreach (var name in answers) RegisterHandler(name, static _ => Shell.Note("The shop"));
        base.CreateService();
    }

    /// <summary>Only phones of one kind have to start their store.</summary>
    public static void iOSInitPayFunction(string appid) { }
}

public static class PayServeriOS
{
    /// <summary>What can't be read is an order without a number.</summary>
    public static void OnGetQuorlOrderOfProduct(string data, PaySevice.OnCreateOrderHandler handler)
    {
        JsonObject? order = null;
        try { order = JsonNode.Parse(data) as JsonObject; }
        catch (System.Text.Json.JsonException) { }
        handler(Field("ProductId"), Field("Quorlorderid"), Field("Errorid"));

        string Field(string name) => order?[name]?.ToString() ?? "";
    }
}

/// <summary>A shell: answers empty until things are sold for money.</summary>
public sealed class GamePay
{
    public void Init() { }

    /// <summary>For the button that buys it.</summary>
    public static string PriceOf(string id) => Helper.shopHelper.GetPaymentConfigData(id)?.ShowPrice ?? API.Text.GetUIString("UI_Buy");

    /// <summary>Buys something, or says that nothing is sold.</summary>
    public static void Pay(PaymentConfigData? data) => API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_NothingSold"));
}

/// <summary>Something that is sold for money.</summary>
/// <param name="Name">In several languages.</param>
public sealed record PaymentConfigData(string ID, string Name, string ShowPrice);

/// <summary>Something that the platform's store sells.</summary>
public sealed class IAPProductInfo(string pId, string title, string desc, string price, string priceDesc)
{
    public int no { get; set; }
    public string pId { get; } = pId;
    public string title { get; } = title;
    public string desc { get; } = desc;
    public string price { get; } = price;
    public string priceDesc { get; } = priceDesc;
}

public delegate void AppStoreGetProductInfo(List<IAPProductInfo> products);
public delegate void AppStoreGetOrderID(string orderID, string pID);
