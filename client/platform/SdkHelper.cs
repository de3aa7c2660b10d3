namespace Ordovan.Core.Helpers;

public sealed class SdkHelper : BaseHelper
{
    public InitEssentialService InitSdk { get; } = new();
    public TrackInService Track { get; } = new();
    public LoginService Login { get; } = new();
    public AidedService Aided { get; } = new();
    public AbroadService Abroad { get; } = new();
    public GamePay Gamepay { get; } = new();

    public void LogCollectorInit(string roleName, string sceneid, string accountName, bool open, bool bEnableCatcher) { }
}

public sealed class InitEssentialService
{
    public string GetUnikitSymbol() => "";
    public string GetPlatformAddressID() => "";
    public string GetChannelName() => "android_official_oversea";
    public string GetPackageName() => "ordovan";
    public void ChannelExitGame() { }
    public void SetUserInfoAfterLogged(string aid, string roleid) { }
}

public sealed class TrackInService
{
    public string AdsTrackGetMediaID() => "";
    public void MobileTrackCrashSetSceneId(string sceneId) { }
    public void MobileTrackCrashSetAccount(string account) { }
    public void MobileTrackCrashSetRoleName(string rolename) { }
}

public sealed class LoginService
{
    public string UWPPushToken => "";
    public void ChannelDoLogout(int flag, Action<string, string> handler) { }
}

public sealed class AidedService
{
    public void ShowUserCentificationView(string aid, string gameId) { }
    public void QueryRole(string gameid, string account, string serverId, Action<string> handler) { }
    public void CheckNewVersionUpdate(string updateUrl, Action<string> handler) { }
}

public sealed class AbroadService
{
    public void SetBillingLanguage(int language) { }
}

public sealed class GamePay
{
    public void Init() { }
}

/// <summary>Messages to the host application of a store build.</summary>
public static class InterOp
{
    public static void SendMessageToNative(int id, string text) { }
}
