/*
 * Groups the platform's services under SdkHelper, which creates one of each, so callers reach them
 * through its properties. Most methods here do nothing or return a fixed text, and callers have to
 * cope with empty answers. The real work is in AidedService, which reads disk space and network
 * state, compares versions, opens links and keeps small texts in Prefs. LoginService only stores
 * handlers.
 */
using System.Net.NetworkInformation;

namespace Ordovan.Core.Helpers;

public sealed class SdkHelper : BaseHelper
{
    public InitEssentialService InitSdk { get; } = new();
    public TrackInService Track { get; } = new();
    public LoginService Login { get; } = new();
    /// <summary>
    /// Settable, unlike the other services, so that a subclass overriding the virtual methods can
    /// take its place.
    /// </summary>
    public AidedService Aided { get; set; } = new();
    public AbroadService Abroad { get; } = new();
    public GamePay Gamepay { get; } = new();

    /// <summary>The crash log keeps what happens from here to the login apart.</summary>
    public void LoginBefore() { }
    public void LogCollectorInit(string roleName, string sceneid, string accountName, bool open, bool bEnableCatcher) { }
}

/// <summary>
/// Facts about the installation, all fixed: the channel and package names are constants, the symbol
/// and address id are empty, and the remaining methods have no effect.
/// </summary>
public sealed class InitEssentialService
{
    public string GetUnikitSymbol() => "";
    public string GetPlatformAddressID() => "";
    public string GetChannelName() => "android_official_oversea";
    public string GetPackageName() => "ordovan";
    public void InitPlatformSDKEnvironment(string gameObject, string appid, string appkey, string gameId, string pid, string channelID, bool debugMode) { }
    public void ChannelExitGame() { }
    public void SetUserInfoAfterLogged(string aid, string roleid) { }
    public void SetPlatformLanguage(int language) { }
}

/// <summary>
/// Accepts tracking and crash settings without acting on them, so the order of these calls doesn't
/// matter.
/// </summary>
public sealed class TrackInService
{
    public string AdsTrackGetMediaID() => "";
    public void MobileTrackActionInit(string gameid, string channelid, string address, bool abroad) { }
    public void MobileTrackEngineStart() { }
    public void MobileTrackInitChannel() { }
    public void MobileTrackCrashInit(string errorUrl, string uploadFileUrl, string nativeErrorUrl, string gameid, string channelName, string rolename,
        string account, string channelid, bool enbaleSubmitPhoneNumber, string gameFilePath)
    { }
    public void MobileTrackCrashSetSceneId(string sceneId) { }
    public void MobileTrackCrashSetAccount(string account) { }
    public void MobileTrackCrashSetRoleName(string rolename) { }
    public void ChannelTrackCreateRole(string roleName, string roleId, string serverId, string serverName, string extra) { }
}

/// <summary>The platform's own accounts. Each request keeps its handler for the answers that come later.</summary>
public sealed class LoginService
{
    public delegate void OnLoginHandler(string result, string uin, string sessionid, string loginString);
    public delegate void OnLogoutHandler(string result, string msg);
    public delegate void OnSwitchAccountHandler(string result, string msg);

    /// <summary>
    /// One slot for each kind of answer. A later handler replaces the earlier one, and null clears
    /// it.
    /// </summary>
    OnLoginHandler? onLoginHandler;
    OnLogoutHandler? onLogoutHandler;
    OnSwitchAccountHandler? onSwitchAccountHandler;

    public string UWPPushToken => "";
    public void setChannelLoginCallback(OnLoginHandler? handler) => onLoginHandler = handler;
    public void setChannelLogoutCallback(OnLogoutHandler? handler) => onLogoutHandler = handler;
    public void setChannelSwitchAccountCallback(OnSwitchAccountHandler? handler) => onSwitchAccountHandler = handler;
    /// <summary>
    /// Writes the same slot as setChannelLoginCallback, so a login request replaces a handler set
    /// there. Logout and switching accounts work alike with their own slots.
    /// </summary>
    public void ChannelDoLogin(string serverid, OnLoginHandler? handler) => onLoginHandler = handler;
    public void ChannelDoLogout(int flag, OnLogoutHandler? handler) => onLogoutHandler = handler;
    public void ChannelSwitchAccount(string serverid, OnSwitchAccountHandler? handler) => onSwitchAccountHandler = handler;
    /// <summary>
    /// Unlike ChannelDoLogin, this leaves the stored login handler as it is.
    /// </summary>
    public void iOSChangeAccount(string serverid, OnLoginHandler? handler) { }
}

public partial class AidedService
{
    public string GetDeviceID() => "";
    public string GetIDFA() => "";
    /// <summary>
    /// Falls back to an empty text when no local version is known; CheckAppVersion treats that as
    /// all zeros.
    /// </summary>
    public string GetAppPackageVersion() => Config.LocalVersion ?? "";

    /// <summary>Megabytes that the player's folder can still take.</summary>
    public virtual int GetRestSDCardSpace() => (int)Math.Min(new DriveInfo(Host.UserFolder).AvailableFreeSpace >> 20, int.MaxValue);

    /// <summary>0 none, 1 cable or Wi-Fi, 2 mobile data. The machine itself counts as a network: a server may run on it.</summary>
    public virtual int GetNetworkType() =>
        Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown) ? 1 : 0;

    /// <summary>Whether the remote one is newer. Missing parts count as 0.</summary>
    public static bool CheckAppVersion(string localversion, string remoteversion)
    {
        // Parts are compared as numbers, not as text: from "1.9" to "1.10" is newer, because 9 is
        // less than 10.
        var (local, remote) = (Parts(localversion), Parts(remoteversion));
        // Runs to the longer length, and the first difference decides. "1.2" and "1.2.0" therefore
        // count as equal and give false, while "1.2.1" is newer than "1.2".
        for (var i = 0; i < Math.Max(local.Length, remote.Length); i++)
            if (At(local, i) != At(remote, i)) return At(local, i) < At(remote, i);
        return false;

        // Dropping empty entries makes "1..2" the same as "1.2" and gives an empty version no
        // parts.
        static string[] Parts(string version) => version.Split('.', StringSplitOptions.RemoveEmptyEntries);
        // The bounds check lets the loop run past the shorter version.
        static int At(string[] parts, int i) => i < parts.Length ? Tolerant.Int(parts[i]) : 0;
    }

    public void StartRemotePushService(string apiKey, string host, string port) { }
    public void ShowUserCentificationView(string aid, string gameId) { }
    /// <summary>
    /// The handler isn't called, so nothing may wait for it.
    /// </summary>
    public void QueryRole(string gameid, string account, string serverId, Action<string> handler) { }
    public void OpenBrowser(string url) => Host.OpenLink(url);
    /// <summary>Only where the platform's store shows advertisements.</summary>
    public void ShowAdWebView(string url) { }

    // ---------- small texts that outlive the program

    public void SaveDataToDevice(string key, string value, bool isUpdate) => Prefs.Set(key, value);
    /// <summary>
    /// Reads what SaveDataToDevice stored under the same key. Both go straight to Prefs, so these
    /// keys share its names with other users of Prefs.
    /// </summary>
    public string GetDataFromDevice(string key, string defaultValue) => Prefs.Get(key, defaultValue);
}

/// <summary>
/// Neither call has an effect, so sharing and the billing language stay untouched.
/// </summary>
public sealed class AbroadService
{
    public void InitFacebookShare() { }
    public void SetBillingLanguage(int language) { }
}

public sealed class GamePay
{
    public void Init() { }
}

/// <summary>Messages to the host application of a store build.</summary>
public static class InterOp
{
    /// <summary>
    /// Drops the message, and the caller gets no sign of it.
    /// </summary>
    public static void SendMessageToNative(int id, string text) { }
}
