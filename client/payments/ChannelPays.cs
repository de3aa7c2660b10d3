using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Stores of individual channels. They differ slightly in how orders are created and paid.

public sealed class CommonChannelPay : AndroidPay;

public sealed class VivoChannelPay : AndroidPay
{
    public const string ChannelId = "android_vivo";
    protected override int OrderType => 1;
}

/// <summary>The payment of a store whose orders have three parts, and whose product names must be short.</summary>
public sealed class MeiZuChannelPay : AndroidPay
{
    public const string ChannelId = "android_meizu";
    static readonly (string Long, string Short)[] words =
    [
        ("product_point", "money"),
        ("velmark", "vm"),
        ("level", ""),
        ("onemonty", "om"),
        ("oneweek", "ow"),
        ("autoassist", "aa"),
    ];

    protected override int OrderType => 3;

    protected override void Report(PaymentConfigData data, string order, string more)
    {
        if (order.Split('|') is [var first, var number, var last, ..])
            Helper.Net.Send(
                ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
                data.ID,
                number,
                OrderType,
                data.Name,
                Config.payCallBackURL,
                first,
                last
            );
        else
            LogHelper.LogWarning("The store's order can't be read: ", order);
    }

    protected override void Ask(Bill bill, string order, string signature) =>
        DoPay(
            bill,
            words.Aggregate(bill.Data.ProductID, static (id, word) => id.Replace(word.Long, word.Short)),
            order,
            signature
        );
}

/// <summary>Stores that need the price when the order is created.</summary>
public abstract class PricedChannelPay : AndroidPay
{
    protected override void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrderNew(Server, Account, PriceOf(data), data.ProductID, handler);
}

/// <summary>
/// For this store, the server sends the signature and the player's store account instead of order number and signature.
/// </summary>
public sealed class UCChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_uc";
    protected override int OrderType => 4;

    protected override void Ask(Bill bill, string order, string signature) =>
        DoPay(bill, bill.Data.ProductID, "", order, extra: signature);
}

public sealed class AliChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_4399";
    protected override int OrderType => 4;
}

public sealed class QuorlChannelPay : PricedChannelPay
{
    public const string ChannelId = "android_quorl";
}

public sealed class OfficalChannelPay : AndroidPay
{
    public const string ChannelId = "android_offical";

    protected override void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrderOffical(Server, Account, PriceOf(data), data.NameNow, data.ProductID, handler);
}

/// <summary>
/// The payment of a store whose orders are reported with the product's name in the player's language.
/// </summary>
public sealed class XiaoQiChannelPay : AndroidPay
{
    public const string ChannelId = "android_x7";
    protected override int OrderType => 8;

    protected override void Report(PaymentConfigData data, string order, string more) =>
        Helper.Net.Send(
            ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
            data.ID,
            order,
            OrderType,
            data.NameNow,
            Config.payCallBackURL
        );
}

/// <summary>
/// Like <see cref="XiaoQiChannelPay"/>, with the store's further data. The server sends the signature instead of an
/// order number.
/// </summary>
public sealed class SharkChannelPay : AndroidPay
{
    public const string ChannelId = "android_shark";
    protected override int OrderType => 9;

    protected override void Report(PaymentConfigData data, string order, string more) =>
        Helper.Net.Send(
            ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
            data.ID,
            order,
            OrderType,
            data.NameNow,
            Config.payCallBackURL,
            more
        );

    protected override void Ask(Bill bill, string order, string signature) =>
        DoPay(bill, bill.Data.ProductID, "", order);
}

public sealed class YueYouChannelPay : AndroidPay
{
    public const string ChannelId = "android_yueyou";

    protected override void Ask(Bill bill, string order, string signature) =>
        DoPay(
            bill,
            bill.Data.ProductID,
            order,
            signature,
            json: new JsonObject { ["server_id"] = Server }.ToJsonString()
        );
}
