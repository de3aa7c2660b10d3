namespace Ordovan.Core.Helpers;

/// <summary>
/// The store of a phone's channel. It makes an order, the server writes it down and gives it a number, and with that the store asks
/// the player for his money. Each order remembers its product: several may be on their way.
/// </summary>
public abstract class AndroidPay : BasePay
{
    const int OrderNormal = 0, OneOfIt = 1;
    const string TokenMark = "$tjxm$";

    public sealed override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited) return PayResult.RoleNotBound;
        Order(data, (order, _, error) =>
        {
            if (order.Length > 0) Tell(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, data.ID, order, OrderNormal, data.Name, Config.payCallBackURL);
            else OnRefused(error);
        });
        return PayResult.SUCCESS;
    }

    protected abstract void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler);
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
        var mark = GameNetData.ValidateString.IndexOf(TokenMark, StringComparison.Ordinal);
        var token = mark < 0 ? "" : GameNetData.ValidateString[(mark + TokenMark.Length)..];
        Helper.Sdk.Pay.ChannelDoPay(Text(var, serial), data.ProductID, OneOfIt, PriceOf(data), data.NameNow, data.NameNow, API.Role.AccountUID,
            "", Config.payCallBackURL, token, Text(var, order), Text(var, signature), "", "");
    }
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

    protected override void Order(PaymentConfigData data, PaySevice.OnCreateOrderHandler handler) =>
        Helper.Sdk.Pay.ChannelCreateOrder(Server, Account, data.ProductID, handler);

    /// <summary>The goods are handed over: the store may sell them again.</summary>
    public override void ConsumeHuaWeiPoint(VarStore var) => Helper.Sdk.Pay.ConsumeHuaWeiPoint(Text(var, First));
}
