using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>Whether a purchase has been started.</summary>
public enum PayResult
{
    /// <summary>The purchase was started.</summary>
    SUCCESS,

    /// <summary>The product isn't sold here.</summary>
    NotSold,

    /// <summary>The server hasn't sent the player's data yet.</summary>
    RoleNotBound = 3,
}

/// <summary>
/// The way to pay on one platform. Methods that a platform doesn't need do nothing, because the server doesn't send
/// their messages there.
/// </summary>
public abstract partial class BasePay
{
    /// <summary>
    /// Whether a payment service is configured. Its address must use HTTPS, because the requests contain secrets, or be
    /// on this machine.
    /// </summary>
    protected static bool HasPaymentService =>
        Uri.TryCreate(Config.uscloudUrl, UriKind.Absolute, out var service)
        && (service.Scheme == Uri.UriSchemeHttps || service is { Scheme: "http", IsLoopback: true });

    /// <summary>The player's currency. Empty if it isn't known, or if prices don't depend on it.</summary>
    public virtual string Currency => "";

    /// <summary>Prepares the payment when the player enters the game.</summary>
    public virtual void Init() { }

    /// <summary>Begins a purchase, which the server has allowed.</summary>
    public abstract PayResult Pay(PaymentConfigData data);

    /// <summary>Continues a purchase after the server has recorded its order.</summary>
    public virtual void OnOrderRecorded(RecordedOrder order) { }

    /// <summary>Sends the server the device's ids. Desktops have no advertising id.</summary>
    public virtual void SendDeviceIds() =>
        Helper.Net.Send(
            ChargeNetStateType.CS_PAY_RETURN_IDFA,
            new DeviceIds { Device = Config.strDeviceCid, Advertising = Config.strDeviceIDFA }
        );

    /// <summary>Confirms that the goods were delivered, for stores that need this.</summary>
    /// <param name="purchase">The store's token of the purchase.</param>
    public virtual void ConfirmDelivery(string purchase) { }

    /// <summary>Handles the game hall's answer to an order.</summary>
    /// <param name="answer">The hall's answer, as JSON.</param>
    public virtual void OnHallOrder(string answer) { }

    /// <summary>Reads what the store knows about the player.</summary>
    /// <param name="answer">The store's answer, as JSON.</param>
    public virtual void ReadUserInfo(string answer) { }

    protected static string Server => API.Role.ServerID.ToString(CultureInfo.InvariantCulture);
    protected static string Account => API.Role.AccountID.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Tells the server of an order that the store has created. When the server has recorded it, the player can pay.
    /// </summary>
    /// <param name="kind">The <see cref="StoreOrder.Kind"/>.</param>
    /// <param name="pageOrAddress">The <see cref="StoreOrder.PageOrAddress"/>.</param>
    /// <param name="more">Further data from the store.</param>
    protected static void SendOrder(
        PaymentConfigData data,
        string number,
        int kind,
        string pageOrAddress,
        string? name = null,
        List<string>? more = null
    ) =>
        Helper.Net.Send(
            ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
            new StoreOrder
            {
                Product = data.ID,
                Number = number,
                Kind = kind,
                ProductName = name ?? data.Name,
                PageOrAddress = pageOrAddress,
                More = more ?? [],
            }
        );

    protected static void ShowError(string code) => API.CommonUI.ShowSystemText(API.Text.GetErrorString(code));

    protected static void ShowNotNow() => API.CommonUI.ShowSystemText(API.Text.GetSysString(PayOrders.NotNow));
}
