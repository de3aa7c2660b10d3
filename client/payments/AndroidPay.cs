namespace Ordovan.Core.Helpers;

/// <summary>
/// The store of a phone's channel. It makes an order, the server writes it down and gives it a number, and with that the store asks
/// the player for his money. Each order remembers its product: several may be on their way.
/// </summary>
public abstract class AndroidPay : BasePay
{
    const int OneOfIt = 1;

    public sealed override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited) return PayResult.RoleNotBound;
        Order(data, (order, more, error) =>
        {
            if (order.Length > 0) Report(data, order, more);
            else OnRefused(error);
        });
        return PayResult.SUCCESS;
    }

    /// <summary>How the server checks the store's word.</summary>
    protected virtual int OrderType => 0;

    protected virtual void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrder(Server, Account, data.ProductID, handler);

    /// <param name="more">What else the store said.</param>
    protected virtual void Report(PaymentConfigData data, string order, string more) =>
        Helper.Net.Send(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, data.ID, order, OrderType, data.Name, Config.payCallBackURL);
    protected virtual void OnRefused(string error) => ShowError(error);

    protected static float PriceOf(PaymentConfigData data) => Tolerant.Float(data.MoneyCost);

    public override void Pay_PamentSerial(VarStore var)
    {
        const int serial = First, product = First + 1, order = First + 3, signature = First + 4;
        if (!API.Role.Inited) return;
        if (Helper.shopHelper.GetPaymentConfigData(Text(var, product)) is not { } data)
        {
            LogHelper.LogWarning("The server asks for money for ", Text(var, product), ", which is not sold.");
            return;
        }
        var mark = GameNetData.ValidateString.IndexOf(PayOrders.Token, StringComparison.Ordinal);
        var token = mark < 0 ? "" : GameNetData.ValidateString[(mark + PayOrders.Token.Length)..];
        Ask(new(Text(var, serial), data, token), Text(var, order), Text(var, signature));
    }

    /// <summary>What the store is asked to take money for.</summary>
    protected readonly record struct Bill(string Serial, PaymentConfigData Data, string Token);

    protected virtual void Ask(Bill bill, string order, string signature) => DoPay(bill, bill.Data.ProductID, order, signature);

    protected static void DoPay(Bill bill, string product, string order, string signature, string extra = "", string json = "") =>
        Helper.Sdk.Pay.ChannelDoPay(bill.Serial, product, OneOfIt, PriceOf(bill.Data), bill.Data.NameNow, bill.Data.NameNow, API.Role.AccountUID,
            "", Config.payCallBackURL, bill.Token, order, signature, extra, json);
}

/// <summary>The international stores.</summary>
/// <param name="says">Whether the player reads why the store refuses; some stores tell him themselves.</param>
public sealed class AbroadPay(bool says) : AndroidPay
{
    const string Official = "android_official_oversea";
    static readonly string[] stores = [Official, Official + "_cafebazaar", Official + "_myket", Official + "_Arab"];

    public static bool Says(string channel) => stores.Contains(channel);

    protected override void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) => Helper.Sdk.Pay.ChannelCreateOrderOverseaOffical(
        Server, Account, API.Role.AccountUID, data.ProductID, PriceOf(data), data.NameNow, data.ProductID, handler);

    protected override void OnRefused(string error)
    {
        if (says) base.OnRefused(error);
    }
}

public sealed class HuaWeiChannelPay : AndroidPay
{
    public const string ChannelId = "android_huawei";

    /// <summary>The goods are handed over: the store may sell them again.</summary>
    public override void ConsumeHuaWeiPoint(VarStore var) => Helper.Sdk.Pay.ConsumeHuaWeiPoint(Text(var, First));
}
