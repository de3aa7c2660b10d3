namespace Ordovan.Core.Helpers;

public sealed class SdkHelper : BaseHelper
{
    public InitEssentialService InitSdk { get; } = new();
    public TrackInService Track { get; } = new();
    public LoginService Login { get; } = new();
    public AidedService Aided { get; } = new();
    public AbroadService Abroad { get; } = new();
}

public sealed class InitEssentialService
{
    public string GetUnikitSymbol() => "";
    public string GetPlatformAddressID() => "";
    public string GetChannelName() => "android_official_oversea";
    public string GetPackageName() => "ordovan";
    public void ChannelExitGame() { }
}

public sealed class TrackInService
{
    public string AdsTrackGetMediaID() => "";
    public void MobileTrackCrashSetSceneId(string sceneId) { }
}

public sealed class LoginService
{
    public void ChannelDoLogout(int flag, Action<string, string> handler) { }
}

public sealed class AidedService
{
    public void CheckNewVersionUpdate(string updateUrl, Action<string> handler) { }
}

public sealed class AbroadService
{
    public void SetBillingLanguage(int language) { }
}
