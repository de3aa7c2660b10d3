using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>Whether a purchase has been started.</summary>
public enum PayResult
{
    SUCCESS,
    NotSold,
    RoleNotBound = 3,
}

/// <summary>
/// The way to pay on one platform. In the server's payment messages, the data starts at <see cref="First"/>.
/// </summary>
public abstract class BasePay
{
    protected const int First = 3;

    /// <summary>
    /// Whether a payment service is configured. Its address must use HTTPS, because the requests contain secrets, or be
    /// on this machine.
    /// </summary>
    protected static bool HasCashier =>
        Uri.TryCreate(Config.uscloudUrl, UriKind.Absolute, out var cashier)
        && (cashier.Scheme == Uri.UriSchemeHttps || cashier is { Scheme: "http", IsLoopback: true });

    /// <summary>The player's currency, if prices depend on it.</summary>
    public virtual string Currency => "";

    public virtual void Init() { }

    public abstract PayResult Pay(PaymentConfigData data);

    /// <summary>Continues a purchase after the server has recorded its order.</summary>
    public virtual void Pay_PamentSerial(VarStore var) { }

    /// <summary>Sends the server the device's ids. Desktops have no advertising id.</summary>
    public virtual void Pay_GetIdfa(VarStore var) =>
        Helper.Net.Send(ChargeNetStateType.CS_PAY_RETURN_IDFA, Config.strDeviceCid, Config.strDeviceIDFA);

    public virtual void ConsumeHuaWeiPoint(VarStore var) { }

    public virtual void Pay_OrderBack(VarStore var) { }

    public virtual void SteamUserInfo(VarStore var) { }

    protected static string Server => API.Role.ServerID.ToString(CultureInfo.InvariantCulture);
    protected static string Account => API.Role.AccountID.ToString(CultureInfo.InvariantCulture);

    protected static string Text(VarStore var, int at) => at < var.GetCount() ? var.GetString(at) : "";

    protected static void ShowError(string code) => API.CommonUI.ShowSystemText(API.Text.GetErrorString(code));

    protected static void ShowNotNow() => API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_pay_buy_card_error"));
}
