namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class PaySevice
{
    /// <summary>Deletes the payment data of the App Store kit from the device.</summary>
    public static void iOSClearUserInfoForPayInAppStore() =>
        PhoneKit.Run(PayServerDllImport.UnikitClearUserInfoAtLocal);
}

public static partial class PayServerDllImport
{
    public static void UnikitClearUserInfoAtLocal() => PhoneKit.Call();

    /// <summary>Prepares the App Store kit to renew payments of this player.</summary>
    public static void InitRenewApplePayForiOS(string serverid, string aid, string roleName, string roleuid) =>
        PhoneKit.Call([serverid, aid, roleName, roleuid]);
}

public delegate void AppStoreGetProductInfo(List<IAPProductInfo> products);
public delegate void AppStoreGetOrderID(string orderID, string pID);
