namespace Ordovan.Core.Helpers;

public delegate void GetProductInfoCallBack(
    string productTitle,
    string productDes,
    string productPrice,
    string productID
);
public delegate void FailedTransactionCallBack(string productId, string errorCode, int type);
public delegate void RestoreTransactionCallBack(string productId, string transactionId, string verifyKey);
public delegate void CompleteTransactionCallBack(string productId, string transactionId, string verifyKey);

/// <summary>
/// Not in use. The purchase functions of the platform's library for phones. On platforms without it, calls are only
/// logged.
/// </summary>
public static partial class QuorlIAPMidLayer
{
    public static void purchase(string productId) => Call(nameof(purchase), productId);

    static void Call(string entry, params object?[] values) =>
        PhoneKit.Run(() => AndroidJavaBridge.Kit.Call(nameof(QuorlIAPMidLayer), entry, values));
}
