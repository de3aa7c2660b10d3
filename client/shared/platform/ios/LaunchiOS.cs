namespace Ordovan.Core.Helpers;

/// <summary>The native functions that start the platform SDK on iOS and read its settings.</summary>
public static class LaunchiOSDllimport
{
    public static void InitQuorlUnikitFunction(
        string gameobject,
        string appid,
        string appkey,
        string gameid,
        string pid,
        string channelid,
        bool isdebug
    ) => PhoneKit.Call([gameobject, appid, appkey, gameid, pid, channelid, isdebug]);

    public static void init(string gameobject, int type, bool isdebug) => PhoneKit.Call([gameobject, type, isdebug]);

    public static string UnikitGetChannelUnikitValueAtPlist() => PhoneKit.GetAnswer("");

    public static string UnikitGetMediaIDValueAtPlist() => PhoneKit.GetAnswer("");

    public static string UnikitGetAssetsMacroAtPlist() => PhoneKit.GetAnswer("");

    public static string UnikitGetChannelNameAtPlist() => PhoneKit.GetAnswer("");

    public static string UnikitGetPackageNameAtPlist() => PhoneKit.GetAnswer("");

    public static void UnikitSetSDKLanguageForUSA(int lanValue) => PhoneKit.Call([lanValue]);

    public static void UnikitSetUserInfoAfterLogged(string aid, string roleid) => PhoneKit.Call([aid, roleid]);
}

/// <summary>Starts the platform SDK on iOS, and reads its settings.</summary>
public static class LaunchiOS
{
    public static void InitiOSQuorlUnikit(
        string MessageName,
        string appid,
        string appkey,
        string gameid,
        string pid,
        string channelid,
        bool isdebug
    ) => LaunchiOSDllimport.InitQuorlUnikitFunction(MessageName, appid, appkey, gameid, pid, channelid, isdebug);

    public static void InitiOSMobileSDK(string gameobj, int type, bool isdebug) =>
        LaunchiOSDllimport.init(gameobj, type, isdebug);

    /// <summary>Returns "UNIKIT" if the platform handles login, logout and exit itself.</summary>
    public static string iOSGetChannelUnikit() => PhoneKit.Ask(LaunchiOSDllimport.UnikitGetChannelUnikitValueAtPlist);

    public static string iOSGetMediaID() => PhoneKit.Ask(LaunchiOSDllimport.UnikitGetMediaIDValueAtPlist);

    /// <summary>Returns the id that selects the game's server addresses.</summary>
    public static string iOSGetAssetsMacro() => PhoneKit.Ask(LaunchiOSDllimport.UnikitGetAssetsMacroAtPlist);

    public static string iOSGetChannelName() => PhoneKit.Ask(LaunchiOSDllimport.UnikitGetChannelNameAtPlist);

    public static string iOSGetPackageName() => PhoneKit.Ask(LaunchiOSDllimport.UnikitGetPackageNameAtPlist);

    public static void iOSSetSDKLanguage(int lanValue) => LaunchiOSDllimport.UnikitSetSDKLanguageForUSA(lanValue);

    /// <summary>Tells the SDK which account and role have logged in. Does nothing if one of the ids is empty.</summary>
    public static void iOSSetUserInfoAfterLogged(string aid, string roleid)
    {
        if (aid.Length > 0 && roleid.Length > 0)
            LaunchiOSDllimport.UnikitSetUserInfoAfterLogged(aid, roleid);
    }
}
