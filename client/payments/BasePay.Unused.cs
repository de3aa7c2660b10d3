/*
 * Forwards each older name to the current method, so a call through either name reaches the same
 * override of the platform.
 */
namespace Ordovan.Core.Helpers;

// Older names.
public abstract partial class BasePay
{
    public void Pay_PamentSerial(RecordedOrder order) => OnOrderRecorded(order);

    public void Pay_GetIdfa() => SendDeviceIds();

    public void ConsumeHuaWeiPoint(string purchase) => ConfirmDelivery(purchase);

    public void Pay_OrderBack(string answer) => OnHallOrder(answer);

    public void SteamUserInfo(string answer) => ReadUserInfo(answer);
}
