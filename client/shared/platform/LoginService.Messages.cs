/*
 * Turns the platform's answers about logins, logouts and account changes into calls to the
 * handlers that the service has stored. CreateService binds message names to methods for one
 * platform only, and each login or logout message is dropped if its handler is null. Android
 * answers are split into fields and given a status here, while iOS and UWP answers go unparsed,
 * together with the handler, to that platform's login class. Handlers stay stored after a call, so
 * one handler can receive several answers.
 */
namespace Ordovan.Core.Helpers;

// The handlers for the platform's answers to logins and logouts.
public sealed partial class LoginService
{
    public override void CreateService()
    {
        if (LaunchInfo.bAndroid)
        {
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_LOGIN_SUCCESS, OnLoginSuccess);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_LOGIN_FAIL, OnLoginFail);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_LOGIN_CANCEL, OnLoginCancel);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_LOGOUT_SUCCESS, OnLogoutSuccess);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_LOGOUT_FAIL, OnLogoutFail);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_SWITCH_SUCCESS, OnSwitchAccountSuccess);
            RegisterHandler(LoginCallbackDefine.ANDROID_ON_SWITCH_FAIL, OnSwitchAccountFail);
        }
        else if (LaunchInfo.bIPhone)
        {
            RegisterHandler(LoginCallbackDefine.IOS_ON_LOGIN_CALLBACK, OnLoginResult);
            RegisterHandler(LoginCallbackDefine.IOS_ON_LOGOUT_CALLBACK, OnLogoutResult);
            RegisterHandler(LoginCallbackDefine.IOS_ON_INTERNET_CALLBACK, OnInternetConnectionChange);
        }
        else if (LaunchInfo.bUWP)
        {
            // UWP and iOS use the same string, "OnLoginFinishedResult", for this message, so the
            // else-if chain decides which of the two methods receives it.
            RegisterHandler(LoginCallbackDefine.UWP_ON_LOGIN_CALLBACK, OnUWPLoginResult);
            RegisterHandler(LoginCallbackDefine.UWP_ON_GET_PUSH_TOKEN, OnUWPPushToken);
        }
        base.CreateService();
    }

    void OnLoginSuccess(string data) => ReportLoginResult("OnLoginSuccess:  ", STATUS_SUCCESS, data);

    void OnLoginFail(string data) => ReportLoginResult("OnLoginFail:  ", STATUS_FAIL, data);

    void OnLoginCancel(string data) => ReportLoginResult("OnLoginCancel:  ", STATUS_CANCEL, data);

    /// <summary>
    /// Passes account, session and login string to the handler. The last two must never appear in a log.
    /// </summary>
    void ReportLoginResult(string name, string status, string data)
    {
        // Only the name is logged, because data holds the session and the login string.
        LogTracking(name);
        if (onLoginHandler is null)
            return;
        // All three fields are read before the status is checked, so a failure or cancellation
        // must carry at least three fields too.
        var fields = GetAndroidStr(data);
        var (account, session, loginString) = (fields[0], fields[1], fields[2]);
        if (status == STATUS_SUCCESS)
        {
            // Hide comes before the handler's call, so both strings are already known to LogHelper
            // when the handler runs.
            LogHelper.Hide(session);
            LogHelper.Hide(loginString);
        }
        // The session fills the delegate's parameter named password.
        onLoginHandler(status, account, session, loginString);
    }

    /// <summary>
    /// Without a handler, ?. also skips GetAndroidStr, so msg isn't parsed. Otherwise its first
    /// field becomes the handler's msg.
    /// </summary>
    void OnLogoutSuccess(string msg) => onLogoutHandler?.Invoke(STATUS_SUCCESS, GetAndroidStr(msg)[0]);

    void OnLogoutFail(string msg) => onLogoutHandler?.Invoke(STATUS_FAIL, GetAndroidStr(msg)[0]);

    void OnSwitchAccountSuccess(string msg) => onSwitchAccountHandler?.Invoke(STATUS_SUCCESS, GetAndroidStr(msg)[0]);

    void OnSwitchAccountFail(string msg) => onSwitchAccountHandler?.Invoke(STATUS_FAIL, GetAndroidStr(msg)[0]);

    void OnLoginResult(string data)
    {
        if (onLoginHandler is not null)
            LoginServeriOS.GetInstance().OnLoginFinishedResult(data, onLoginHandler);
    }

    void OnLogoutResult(string msg)
    {
        if (onLogoutHandler is not null)
            LoginServeriOS.GetInstance().OnLogoutFinishedResult(msg, onLogoutHandler);
    }

    /// <summary>
    /// Invokes the field, whose name differs from this method's only in its first letter. The
    /// message's text is ignored.
    /// </summary>
    void OnInternetConnectionChange(string msg) => onInternetConnectionChange?.Invoke();

    void OnUWPLoginResult(string data)
    {
        if (onLoginHandler is not null)
            LoginServerUWP.GetInstance().OnLoginFinishedResult(data, onLoginHandler);
    }

    /// <summary>Stores the device's token for push notifications, and sends it to the game's server.</summary>
    void OnUWPPushToken(string data)
    {
        LogHelper.Hide(data);
        LogHelper.Log("OnUWPPushToken:  ", data.Length, " characters");
        // Stored before the next two calls, because neither is given the token: the event carries
        // null, so its listeners have to read UWPPushToken.
        mUWPPushToken = data;
        NetLoginConnect.SendLanguageAndToken();
        API.Event.Send(EventDefine.NoticeToken, null);
    }
}
