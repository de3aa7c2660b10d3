using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>The native functions for accounts and the network on iOS.</summary>
public static class LoginServerDllImport
{
    public static void UnikitRequestToLogin(string serverid, int type) => PhoneKit.Call([serverid, type]);

    public static void UnikitRequestToLogout(int flag) => PhoneKit.Call([flag]);

    public static void UnikitRequestToChangeAccount(string serverid, int type) => PhoneKit.Call([serverid, type]);

    // ---------- not in use

    /// <summary>Returns the IPv6 address for an IPv4 address, or null if this edition has no native SDK.</summary>
    public static string? VxdGetIPv6(string ipv4) => PhoneKit.GetAnswer<string?>(null, [ipv4]);

    public static bool Vxd_IsIPv6() => PhoneKit.GetAnswer(otherwise: true);

    public static int VxdGetCurrentNetworkStatus() => PhoneKit.GetAnswer((int)NetStateType.NONE);
}

/// <summary>The platform's accounts on iOS.</summary>
public sealed class LoginServeriOS
{
    static readonly LoginServeriOS instance = new();

    public static LoginServeriOS GetInstance() => instance;

    public void iOSRequestToLogin(string serverid) => Ask(serverid, LoginServerDllImport.UnikitRequestToLogin);

    public void iOSRequestToChangeAccount(string serverid) =>
        Ask(serverid, LoginServerDllImport.UnikitRequestToChangeAccount);

    public void iOSRequestToLogout(int flag) => LoginServerDllImport.UnikitRequestToLogout(flag);

    /// <summary>
    /// Starts the payment service for the server's region, and then sends a request for an account. Does nothing if the
    /// server is unknown.
    /// </summary>
    static void Ask(string serverid, Action<string, int> request) =>
        PhoneKit.Run(() =>
        {
            if (ServerStateManager.GetInstance().GetServerByServerId(serverid) is not { } server)
                return;
            PaySevice.iOSInitPayFunction(server.mSpecialType != SpecialType.China ? Config.appoverseaid : Config.appid);
            request(serverid, (int)server.mSpecialType);
        });

    public void OnLoginFinishedResult(string data, LoginService.OnLoginHandler handler)
    {
        LogHelper.Log("OnLoginFinishedResult");
        if (JsonNode.Parse(data) is { } answer)
        {
            var session = Json.RequireText(answer, "sessionid");
            var loginString = Json.RequireText(answer, "loginStr");
            LogHelper.Hide(session);
            LogHelper.Hide(loginString);
            handler(Json.RequireText(answer, "result"), Json.RequireText(answer, "uin"), session, loginString);
        }
        else
            handler(LoginStatus.STATUS_FAIL, account: "", password: "", loginString: "");
    }

    /// <summary>Passes the SDK's answer to the handler. Without content, the logout counts as cancelled.</summary>
    public void OnLogoutFinishedResult(string data, LoginService.OnLogoutHandler handler)
    {
        if (JsonNode.Parse(data) is { } answer)
            handler(Json.RequireText(answer, "result"), Json.RequireText(answer, "errmsg"));
        else
            handler(LoginStatus.STATUS_CANCEL, msg: "");
    }

    // ---------- not in use

    public string VxdGetIPv6(string ipv4) => LoginServerDllImport.VxdGetIPv6(ipv4) ?? "";

    public bool Vxd_IsIPv6() => LoginServerDllImport.Vxd_IsIPv6();

    public int VxdGetCurrentNetworkStatus() => LoginServerDllImport.VxdGetCurrentNetworkStatus();
}

/// <summary>The accounts of the store build for desktops, which its host application manages.</summary>
public sealed class LoginServerUWP
{
    static readonly LoginServerUWP instance = new();

    public static LoginServerUWP GetInstance() => instance;

    public void UWPRequestToLogin() =>
        PhoneKit.Run(() => InterOp.SendMessageToNative((int)InterOpCommand.LoginCallBack, "login"));

    /// <summary>
    /// Passes a successful login to the handler. If the login has failed, the player only gets a message.
    /// </summary>
    public void OnLoginFinishedResult(string data, LoginService.OnLoginHandler handler)
    {
        if (data.Length == 0)
            return;
        var fields = data.Split(',');
        if (fields[0] == LoginStatus.STATUS_SUCCESS)
        {
            var (account, session, memberId) = (fields[1], fields[2], fields[3]);
            LogHelper.Hide(session);
            LogHelper.Hide(memberId);
            handler(LoginStatus.STATUS_SUCCESS, account, session, $"#uwp_gmid{memberId},{account},-1,,");
        }
        else if (fields[0] == LoginStatus.STATUS_FAIL)
        {
            API.CommonUI.CloseWaitPanel();
            API.CommonUI.ShowSystemText(API.Text.GetUIString(fields[1]));
        }
    }
}
