using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Stores of individual channels. They differ slightly in how orders are created and paid.

/// <summary>The payment of stores without peculiarities.</summary>
public sealed class CommonChannelPay : AndroidPay;

/// <summary>The payment of the Vivo store.</summary>
public sealed class VivoChannelPay : AndroidPay
{
    public const string ChannelId = "android_vivo";
    protected override int OrderType => 1;
}

/// <summary>The payment of a store whose order numbers have three parts, and whose product ids must be short.</summary>
public sealed class MeiZuChannelPay : AndroidPay
{
    public const string ChannelId = "android_meizu";

    /// <summary>Abbreviations for parts of product ids, because the store limits their length.</summary>
    static readonly (string Long, string Short)[] abbreviations =
    [
        ("product_point", "money"),
        ("velmark", "vm"),
        ("level", ""),
        ("onemonty", "om"),
        ("oneweek", "ow"),
        ("autoassist", "aa"),
    ];

    protected override int OrderType => 3;

    protected override void ReportOrder(PaymentConfigData data, string order, string more)
    {
        if (order.Split('|') is [var first, var number, var last, ..])
            SendOrder(data, number, data.Name, first, last);
        else
            LogHelper.LogWarning("The store's order can't be read: ", order);
    }

    protected override void AskForMoney(PaymentConfigData data, RecordedOrder order)
    {
        var product = data.ProductID;
        foreach (var word in abbreviations)
            product = product.Replace(word.Long, word.Short);
        DoPay(data, order.Number, product, order.StoreNumber, order.Signature);
    }
}

/// <summary>The base of payments for stores that need the price when the order is created.</summary>
public abstract class PricedChannelPay : AndroidPay
{
    protected override void CreateOrder(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrderNew(Server, Account, PriceOf(data), data.ProductID, handler);
}

/// <summary>
/// The payment of a store for which the server sends the signature as <see cref="RecordedOrder.StoreNumber"/>, and the
/// player's store account as <see cref="RecordedOrder.Signature"/>.
/// </summary>
public sealed class UCChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_uc";
    protected override int OrderType => 4;

    protected override void AskForMoney(PaymentConfigData data, RecordedOrder order) =>
        DoPay(
            data,
            order.Number,
            data.ProductID,
            storeNumber: "",
            signature: order.StoreNumber,
            extra: order.Signature
        );
}

/// <summary>The payment of the 4399 store.</summary>
public sealed class AliChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_4399";
    protected override int OrderType => 4;
}

/// <summary>The payment of the publisher's own store.</summary>
public sealed class QuorlChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_quorl";
}

/// <summary>The payment in the official build, which needs the price and the name for each order.</summary>
public sealed class OfficalChannelPay : AndroidPay
{
    public const string ChannelId = "android_offical";

    protected override void CreateOrder(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrderOffical(Server, Account, PriceOf(data), data.NameNow, data.ProductID, handler);
}

/// <summary>
/// The payment of a store whose orders are reported with the product's name in the player's language.
/// </summary>
public sealed class XiaoQiChannelPay : AndroidPay
{
    public const string ChannelId = "android_x7";
    protected override int OrderType => 8;

    protected override void ReportOrder(PaymentConfigData data, string order, string more) =>
        SendOrder(data, order, data.NameNow);
}

/// <summary>
/// The payment of a store whose orders are reported with the product's name in the player's language and with further
/// data from the store. The server sends the signature as <see cref="RecordedOrder.StoreNumber"/>.
/// </summary>
public sealed class SharkChannelPay : AndroidPay
{
    public const string ChannelId = "android_shark";
    protected override int OrderType => 9;

    protected override void ReportOrder(PaymentConfigData data, string order, string more) =>
        SendOrder(data, order, data.NameNow, more);

    protected override void AskForMoney(PaymentConfigData data, RecordedOrder order) =>
        DoPay(data, order.Number, data.ProductID, storeNumber: "", signature: order.StoreNumber);
}

/// <summary>The payment of a store that also needs the number of the game server.</summary>
public sealed class YueYouChannelPay : AndroidPay
{
    public const string ChannelId = "android_yueyou";

    protected override void AskForMoney(PaymentConfigData data, RecordedOrder order) =>
        DoPay(
            data,
            order.Number,
            data.ProductID,
            order.StoreNumber,
            order.Signature,
            json: new JsonObject { ["server_id"] = Server }.ToJsonString()
        );
}
