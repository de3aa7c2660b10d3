using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>Whether a purchase has begun.</summary>
public enum PayResult { SUCCESS, NotSold, RoleNotBound = 3 }

/// <summary>The way to pay of one platform. What the server says of a payment begins at <see cref="First"/>.</summary>
public abstract class BasePay
{
    protected const int First = 3;

    /// <summary>What goes to the maker's cashier holds secrets: nobody reads it on its way there.</summary>
    protected static bool HasCashier => Uri.TryCreate(Config.uscloudUrl, UriKind.Absolute, out var cashier)
        && (cashier.Scheme == Uri.UriSchemeHttps || cashier is { Scheme: "http", IsLoopback: true });

    /// <summary>What the player pays in, where prices depend on it.</summary>
    public virtual string Currency => "";

    public virtual void Init() { }
    public abstract PayResult Pay(PaymentConfigData data);

    /// <summary>The server has written the order down: now it can be paid.</summary>
    public virtual void Pay_PamentSerial(VarStore var) { }
    /// <summary>The server asks by which ids the platform knows this device; a desktop has none for advertisers.</summary>
    public virtual void Pay_GetIdfa(VarStore var) => Helper.Net.Send(ChargeNetStateType.CS_PAY_RETURN_IDFA, Config.strDeviceCid, Config.strDeviceIDFA);
    public virtual void ConsumeHuaWeiPoint(VarStore var) { }
    public virtual void Pay_OrderBack(VarStore var) { }
    public virtual void SteamUserInfo(VarStore var) { }

    protected static string Server => API.Role.ServerID.ToString(CultureInfo.InvariantCulture);
    protected static string Account => API.Role.AccountID.ToString(CultureInfo.InvariantCulture);

    protected static string Text(VarStore var, int at) => at < var.GetCount() ? var.GetString(at) : "";
    protected static void ShowError(string code) => API.CommonUI.ShowSystemText(API.Text.GetErrorString(code));
    protected static void ShowNotNow() => API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_pay_buy_card_error"));
}
