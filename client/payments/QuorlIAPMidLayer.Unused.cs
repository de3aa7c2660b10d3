/*
 * Passes purchase calls by name to the phone library's kit. Each public method gives its own name,
 * through nameof, and its arguments in order to the private Call, which wraps the bridge call in a
 * lambda for PhoneKit.Run. The names of the class and its methods are therefore part of the
 * contract with the library: renaming one here changes the entry that is requested. Callbacks
 * travel the same way, as ordinary values.
 */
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
public static class QuorlIAPMidLayer
{
    public static void purchase(string productId) => Call(nameof(purchase), productId);

    static void Call(string entry, params object?[] values) =>
        PhoneKit.Run(() => AndroidJavaBridge.Kit.Call(nameof(QuorlIAPMidLayer), entry, values));

    /// <summary>
    /// The length beside the array also keeps the array whole: two products arrive in Call as
    /// values = [products, 2]. Passed alone, a string[] would itself become the params array, and
    /// each id would be a separate argument.
    /// </summary>
    public static void pushProductIdToQueue(string[] products) =>
        Call(nameof(pushProductIdToQueue), products, (uint)products.Length);

    public static void removeVerifyReceipt(string receipt) => Call(nameof(removeVerifyReceipt), receipt);

    public static void callInitFunction(
        string gameID,
        string serverID,
        string account,
        string playerName,
        string url
    ) => Call(nameof(callInitFunction), gameID, serverID, account, playerName, url);

    public static void handleUnfinishedPurchase() => Call(nameof(handleUnfinishedPurchase));

    public static void test_call_back() => Call(nameof(test_call_back));

    public static void regist_get_productinfo_callback(GetProductInfoCallBack callback) =>
        Call(nameof(regist_get_productinfo_callback), callback);

    public static void regist_failed_callback(FailedTransactionCallBack callback) =>
        Call(nameof(regist_failed_callback), callback);

    public static void regist_restore_callback(RestoreTransactionCallBack callback) =>
        Call(nameof(regist_restore_callback), callback);

    public static void regist_complete_callback(CompleteTransactionCallBack callback) =>
        Call(nameof(regist_complete_callback), callback);
}
