namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the store of an Android channel. The store creates an order, the game server records it, and then
/// the store asks the player for the money.
/// </summary>
public abstract class AndroidPay : BasePay
{
    const int Quantity = 1;

    public sealed override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        // The callback keeps the product, because several orders can be in progress.
        CreateOrder(data, (order, more, error) =>
        {
            if (order.Length > 0)
                ReportOrder(data, order, more);
            else
                OnRefused(error);
        });
        return PayResult.SUCCESS;
    }

    /// <summary>The <see cref="StoreOrder.Kind"/> of this store's orders.</summary>
    protected virtual int OrderType => 0;

    protected virtual void CreateOrder(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrder(Server, Account, data.ProductID, handler);

    /// <summary>Tells the server of an order that the store has created.</summary>
    /// <param name="more">Further data from the store.</param>
    protected virtual void ReportOrder(PaymentConfigData data, string order, string more) =>
        SendOrder(data, order, data.Name);

    protected void SendOrder(PaymentConfigData data, string order, string name, params List<string> more) =>
        SendOrder(data, order, OrderType, Config.payCallBackURL, name, more);

    protected virtual void OnRefused(string error) => ShowError(error);

    protected static float PriceOf(PaymentConfigData data) => Tolerant.Float(data.MoneyCost);

    public override void OnOrderRecorded(RecordedOrder order)
    {
        if (!API.Role.Inited)
            return;
        if (Helper.shopHelper.FindProduct(order.ProductOrPage) is not { } data)
        {
            LogHelper.LogWarning("The server asks for money for ", order.ProductOrPage, ", which is not sold.");
            return;
        }
        AskForMoney(data, order);
    }

    /// <summary>Lets the store ask the player for the money.</summary>
    protected virtual void AskForMoney(PaymentConfigData data, RecordedOrder order) =>
        DoPay(data, order.Number, data.ProductID, order.StoreNumber, order.Signature);

    /// <summary>Lets the store ask the player for the money.</summary>
    /// <param name="number">The order's number on the game server.</param>
    /// <param name="product">The product's id in the store.</param>
    /// <param name="storeNumber">The order's number in the store, if the store needs it.</param>
    /// <param name="extra">Further data that some stores need.</param>
    /// <param name="json">Further data that some stores need, as JSON.</param>
    protected static void DoPay(
        PaymentConfigData data,
        string number,
        string product,
        string storeNumber,
        string signature,
        string extra = "",
        string json = ""
    ) =>
        Helper.Sdk.Pay.ChannelDoPay(
            number,
            product,
            Quantity,
            PriceOf(data),
            data.NameNow,
            data.NameNow,
            API.Role.AccountUID,
            fontUrl: "",
            Config.payCallBackURL,
            GetStoreToken(),
            storeNumber,
            signature,
            extra,
            json
        );

    /// <summary>Returns the part of the player's ticket that is meant for the store, or an empty text.</summary>
    static string GetStoreToken()
    {
        var ticket = GameNetData.ValidateString;
        var mark = ticket.IndexOf(PayOrders.TokenSeparator, StringComparison.Ordinal);
        return mark < 0 ? "" : ticket[(mark + PayOrders.TokenSeparator.Length)..];
    }
}

/// <summary>Payment through the international stores.</summary>
/// <param name="showsErrors">Whether the game shows the store's error messages. Some stores show them
/// themselves.</param>
public sealed class AbroadPay(bool showsErrors) : AndroidPay
{
    static readonly string[] stores =
    [
        SalesChannels.Official,
        SalesChannels.Cafebazaar,
        SalesChannels.Myket,
        SalesChannels.Arab,
    ];

    public static bool IsChannel(string channel) => stores.Contains(channel);

    protected override void CreateOrder(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrderOverseaOffical(
            Server,
            Account,
            API.Role.AccountUID,
            data.ProductID,
            PriceOf(data),
            data.NameNow,
            data.ProductID,
            handler
        );

    protected override void OnRefused(string error)
    {
        if (showsErrors)
            base.OnRefused(error);
    }
}

/// <summary>The payment of a store that allows another purchase only after the last one is confirmed.</summary>
public sealed class HuaWeiChannelPay : AndroidPay
{
    public const string ChannelId = "android_huawei";

    public override void ConfirmDelivery(string purchase) => Helper.Sdk.Pay.ConsumeHuaWeiPoint(purchase);
}
