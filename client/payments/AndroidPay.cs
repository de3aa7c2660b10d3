namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the store of an Android channel. The store creates an order, the game server records it and returns
/// a number, and with this the store asks for the money. Each order keeps its product, because several can be in
/// progress.
/// </summary>
public abstract class AndroidPay : BasePay
{
    const int Quantity = 1;

    public sealed override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        Order(data, (order, more, error) =>
        {
            if (order.Length > 0)
                Report(data, order, more);
            else
                OnRefused(error);
        });
        return PayResult.SUCCESS;
    }

    /// <summary>The number by which the server knows how to verify this store's payments.</summary>
    protected virtual int OrderType => 0;

    protected virtual void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrder(Server, Account, data.ProductID, handler);

    /// <param name="more">Further data from the store.</param>
    protected virtual void Report(PaymentConfigData data, string order, string more) =>
        Helper.Net.Send(
            ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
            data.ID,
            order,
            OrderType,
            data.Name,
            Config.payCallBackURL
        );

    protected virtual void OnRefused(string error) => ShowError(error);

    protected static float PriceOf(PaymentConfigData data) => Tolerant.Float(data.MoneyCost);

    public override void Pay_PamentSerial(VarStore var)
    {
        const int serial = First;
        const int product = First + 1;
        const int order = First + 3;
        const int signature = First + 4;
        if (!API.Role.Inited)
            return;
        if (Helper.shopHelper.GetPaymentConfigData(Text(var, product)) is not { } data)
        {
            LogHelper.LogWarning("The server asks for money for ", Text(var, product), ", which is not sold.");
            return;
        }
        var mark = GameNetData.ValidateString.IndexOf(PayOrders.Token, StringComparison.Ordinal);
        var token = mark < 0 ? "" : GameNetData.ValidateString[(mark + PayOrders.Token.Length)..];
        Ask(new(Text(var, serial), data, token), Text(var, order), Text(var, signature));
    }

    /// <summary>What the store asks the player to pay for.</summary>
    protected readonly record struct Bill(string Serial, PaymentConfigData Data, string Token);

    protected virtual void Ask(Bill bill, string order, string signature) =>
        DoPay(bill, bill.Data.ProductID, order, signature);

    protected static void DoPay(
        Bill bill,
        string product,
        string order,
        string signature,
        string extra = "",
        string json = ""
    ) =>
        Helper.Sdk.Pay.ChannelDoPay(
            bill.Serial,
            product,
            Quantity,
            PriceOf(bill.Data),
            bill.Data.NameNow,
            bill.Data.NameNow,
            API.Role.AccountUID,
            "",
            Config.payCallBackURL,
            bill.Token,
            order,
            signature,
            extra,
            json
        );
}

/// <summary>Payment through the international stores.</summary>
/// <param name="showsErrors">Whether the game shows the store's error messages. Some stores show them
/// themselves.</param>
public sealed class AbroadPay(bool showsErrors) : AndroidPay
{
    const string Official = "android_official_oversea";
    static readonly string[] stores = [Official, Official + "_cafebazaar", Official + "_myket", Official + "_Arab"];

    public static bool IsChannel(string channel) => stores.Contains(channel);

    protected override void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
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

public sealed class HuaWeiChannelPay : AndroidPay
{
    public const string ChannelId = "android_huawei";

    /// <summary>Confirms that the goods were delivered, so that the store allows another purchase.</summary>
    public override void ConsumeHuaWeiPoint(VarStore var) => Helper.Sdk.Pay.ConsumeHuaWeiPoint(Text(var, First));
}
