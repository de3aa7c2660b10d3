using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Not in use: the receiver of answers from the native SDK on iOS. Each is passed to the handler for its key.
/// </summary>
public sealed class IOSCallBack : PlatformCallBack
{
    const int ZipSize = 50;
    internal const int UpdateLog = 1;
    internal const int LagReport = 2;

    /// <summary>The service for lag reports. This build has none.</summary>
    const string LagReportUrl = "";

    public void OnOnCheckFinishedCallback(string str) => CallBack(MethodDefine.IOS_CHECK_NEW_VERSION, str);

    public void OnUpdateNetworkSendEnd(string str) => CallBack(MethodDefine.IOS_UPDATE_NETWORK_SEND, str);

    public void OnUserLocation(string str) => CallBack(MethodDefine.IOS_USER_LOCATION, str);

    public void OnShareCallback(string str) => CallBack(MethodDefine.IOS_UNIKIT_WECHATSHARE, str);

    public void OnWeiboShareCallback(string str) => CallBack(MethodDefine.IOS_UNIKIT_WEIBOSHARE, str);

    public void VxdQRScanResultCallBack(string scanResultStr) =>
        CallBack(MethodDefine.IOS_UNIKIT_QRSCANRESULT, scanResultStr);

    public void OnfacebookInviteFriendCallback(string str) => CallBack(MethodDefine.IOS_UNIKIT_FBINVITEFRIENDS, str);

    public void CGMoviePlayFinishedCallBack(string str) => CallBack(MethodDefine.IOS_UNIKIT_CGPLAYFINISHED, str);

    public void OnStartRecordingCallback(string str) => CallBack(MethodDefine.START_RECORDING, str);

    public void OnStopRecordingCallback(string str) => CallBack(MethodDefine.STOP_RECORDING, str);

    public void OnReceiveMemoryWarning(string result) => CallBack(MethodDefine.Memory_Warning, result);

    public void OnInternetConnectionChangeCallback() => CallBack(MethodDefine.INTERNET_CONNECTION_CHANGE);

    public void BindMobileSuccessCallBack() => CallBack(MethodDefine.IOS_UNIKIT_BINDMOBILESUCCESS);

    public void onLoginCancelCallBacK() => CallBack(MethodDefine.IOS_UNIKIT_LOGCANCEL);

    public void LoginCancelCallBacK(string str) { }

    public void onUnikitInitFinishedCallBack(string str) => Forward(MethodDefine.IOS_UNIKIT_INIT, str, "result");

    public void onLoginFinishedCallBack(string str) =>
        Forward(MethodDefine.IOS_UNIKIT_LOGIN, str, "result", "uin", "sessionId", "loginStr");

    public void onLoginOutCallBack(string str) => Forward(MethodDefine.IOS_UNIKIT_LOGOUT, str, "result", "message");

    public void CreateOrderCallBack(string str) => Forward(MethodDefine.IOS_UNIKIT_CREATEORDER, str, "order");

    public void IAPProductInfoCallBack(string str) => Forward(MethodDefine.IOS_UNIKIT_IAPPRODUCTINFO, str, "products");

    public void onPaymentFinishedCallBack(string str) =>
        Forward(MethodDefine.IOS_UNIKIT_DOPAY, str, "finishState", "quorlorderid", "errormsg");

    public void BindMobileStatusCallBack(string str) =>
        Forward(MethodDefine.IOS_UNIKIT_BINDMOBILESTATUS, str, "mobile", "email");

    public void onPaymentProductsListCallBack(string str)
    {
        var products = JsonNode.Parse(str) is JsonArray list
            ? list.Select(static product => new IAPProductInfo(
                    Json.RequireText(product, "ProductId"),
                    Json.RequireText(product, "ProductName"),
                    Json.RequireText(product, "ProductDes"),
                    Json.RequireText(product, "Price"),
                    ""
                ))
                .ToList()
            : [];
        (mDicHandle.GetValueOrDefault(MethodDefine.IOS_APPSTORE_PRODUCTSINFO) as AppStoreGetProductInfo)?.Invoke(
            products
        );
    }

    public void onPaymentCreateOrderCallbBck(string str)
    {
        var order = JsonNode.Parse(str);
        var orderID = Json.RequireText(order, "orderid");
        var pID = Json.RequireText(order, "productid");
        (mDicHandle.GetValueOrDefault(MethodDefine.IOS_APPSTORE_ORDERID) as AppStoreGetOrderID)?.Invoke(orderID, pID);
    }

    /// <summary>Called by the SDK to send a log about the update of the game.</summary>
    public void OnUpdateNetworkSend(string str) =>
        Upload(
            str,
            Config.GetCustomInfoValue(LaunchInfo.UPDATELOGCALLBACK_KEY, out var address) ? address : "",
            UpdateLog
        );

    /// <summary>Called by the SDK to send a report about lag, which is "kartun" in Chinese.</summary>
    public void OnKartunInfoSend(string str) => Upload(str, LagReportUrl, LagReport);

    /// <summary>Uploads the file that a message of the SDK names.</summary>
    internal static void Upload(string str, string address, int type)
    {
        var (id, file) = GetArgs(str);
        QuorlMobileInterface.nslogMessage(id + file);
        QuorlMobileInterface.uploadLogFileByZip(address, file, id, ZipSize, type);
    }

    /// <summary>
    /// Parses a text such as "id=7&amp;file=name". A value can contain "=". If a name occurs twice, the last value is
    /// used.
    /// </summary>
    public static (string? Id, string? File) GetArgs(string? args)
    {
        (string? Id, string? File) found = default;
        foreach (var piece in (args ?? "").Split('&'))
        {
            if (piece.Split('=', 2) is not [var name, var value])
                continue;
            if (name == "id")
                found.Id = value;
            else if (name == "file")
                found.File = value;
        }
        return found;
    }

    /// <summary>Passes the given members of the SDK's answer to the handler for a key.</summary>
    void Forward(string key, string str, params string[] members)
    {
        var answer = JsonNode.Parse(str);
        CallBack(key, [.. members.Select(name => Json.RequireText(answer, name))]);
    }
}
