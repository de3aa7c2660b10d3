namespace Ordovan.Core.Helpers;

/// <summary>The native functions of iOS for the device and the account services.</summary>
public static partial class MobileSDKDllImport
{
    public static void checkNewVersion(string updateUrl) => PhoneKit.Call([updateUrl]);

    public static int getNetworkType() => PhoneKit.GetAnswer((int)NetStateType.WIFI);

    /// <summary>Returns the free memory in megabytes.</summary>
    public static float getAvailableMemorySize() => PhoneKit.GetAnswer<float>(otherwise: 0);

    /// <summary>Returns the device's memory in megabytes.</summary>
    public static float getTotalMemorySize() => PhoneKit.GetAnswer<float>(otherwise: 0);

    /// <summary>Returns the free disk space in megabytes.</summary>
    public static float getFreeDiskSize() => PhoneKit.GetAnswer<float>(otherwise: 2048);

    public static string getOSVersion() => PhoneKit.GetAnswer("");

    public static string getDeviceName() => PhoneKit.GetAnswer("");

    public static string getLifeCycleID() => PhoneKit.GetAnswer("");

    /// <summary>Returns the device's id for advertisers.</summary>
    public static string getDeviceIDFA() => PhoneKit.GetAnswer("");

    public static string getDeviceID() => PhoneKit.GetAnswer("");

    /// <summary>Returns whether the device's system protection has been removed ("jailbreak").</summary>
    public static bool isRoot() => PhoneKit.GetAnswer(otherwise: false);

    public static void saveDataToDevice(string key, string value, bool isUpdate) =>
        PhoneKit.Call([key, value, isUpdate]);

    public static string getDataFromDevice(string key) => PhoneKit.GetAnswer("", [key]);

    public static void openBrowser(string pageUrl) => PhoneKit.Call([pageUrl]);

    public static void showADWebView(string pageUrl) => PhoneKit.Call([pageUrl]);

    // ---------- accounts (the first three functions return a result, the others are answered later by a message)

    /// <summary>
    /// Links the account to its first phone number, if this code was sent to it. If the code is empty, sends a new one.
    /// Returns 1 if it worked.
    /// </summary>
    public static int RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(string phone, string code) =>
        PhoneKit.GetAnswer(PlatformReply.NotOffered, [phone, code]);

    /// <summary>Sends a code to the phone number that is linked to the account. Returns 1 if it worked.</summary>
    public static int RepeatPhoneNumberBindingSendWith(string phone) =>
        PhoneKit.GetAnswer(PlatformReply.NotOffered, [phone]);

    /// <summary>Checks the code that was sent to the linked phone number. Returns 1 if it is correct.</summary>
    public static int RepeatPhoneNumberBindingValideWith(string phone, string code) =>
        PhoneKit.GetAnswer(PlatformReply.NotOffered, [phone, code]);

    /// <summary>Sends a code to the phone number that the player wants to replace.</summary>
    public static void BindMobileChangeSendOldWithCallBack(string oldNum) => PhoneKit.Call([oldNum]);

    /// <summary>Checks the code that was sent to the old phone number.</summary>
    public static void BindMobileChangeCheckCodeWithCallBack(string oldNum, string code) =>
        PhoneKit.Call([oldNum, code]);

    /// <summary>Sends a code to the new phone number.</summary>
    public static void BindMobileChangeSendNewWithCallBack(string newNum) => PhoneKit.Call([newNum]);

    /// <summary>
    /// Replaces the phone number of an account, if the code that was sent to the new number is correct.
    /// </summary>
    public static void BindMobileChangeWithCallBack(string aid, string newNum, string code) =>
        PhoneKit.Call([aid, newNum, code]);

    /// <summary>
    /// Checks whether an ID number and a real name belong to the account. Used before the account is deleted.
    /// </summary>
    public static void MatchingRole(string identity, string realName, string account) =>
        PhoneKit.Call([identity, realName, account]);

    /// <summary>
    /// Deletes the account of a player who has proved their identity with an ID number and a real name.
    /// </summary>
    public static void DestructionRole(
        string identity,
        string realName,
        string account,
        string gameid,
        string serverid,
        string roletype,
        string role,
        string type
    ) => PhoneKit.Call([identity, realName, account, gameid, serverid, roletype, role, type]);

    public static void QueryRole(string gameid, string account, string serverId) =>
        PhoneKit.Call([gameid, account, serverId]);

    public static void SignAppleLoginComplete() => PhoneKit.Call();

    /// <summary>Sends the player a code by email, which they need to delete their account.</summary>
    public static void AuthEmailRole(string account) => PhoneKit.Call([account]);

    /// <summary>Deletes the account of a player who has proved their identity with a code from an email.</summary>
    public static void DestructionRoleAccount(
        string account,
        string gameid,
        string serverid,
        string roletype,
        string role,
        string type,
        string authCode
    ) => PhoneKit.Call([account, gameid, serverid, roletype, role, type, authCode]);
}

/// <summary>
/// The native functions for the device, as the game calls them: if the native SDK throws an exception, it is only
/// logged.
/// </summary>
public static partial class iOSMobileSDK
{
    public static void iOSCheckAppNewVersion(string updateUrl) =>
        PhoneKit.Run(() => MobileSDKDllImport.checkNewVersion(updateUrl));

    public static int iOSGetNetworkType() =>
        PhoneKit.Ask(MobileSDKDllImport.getNetworkType, fallback: (int)NetStateType.NONE);

    /// <summary>Returns the free memory in megabytes.</summary>
    public static float iOSGetFreeMemorySize() => PhoneKit.Ask(MobileSDKDllImport.getAvailableMemorySize, fallback: 0);

    /// <summary>Returns the device's memory in megabytes.</summary>
    public static float iOSGetTotalMemorySize() => PhoneKit.Ask(MobileSDKDllImport.getTotalMemorySize, fallback: 0);

    /// <summary>Returns the free disk space in megabytes.</summary>
    public static float iOSGetFreeDiskSize() => PhoneKit.Ask(MobileSDKDllImport.getFreeDiskSize, fallback: 0);

    public static string iOSGetOSVersion() => PhoneKit.Ask(MobileSDKDllImport.getOSVersion);

    public static string iOSGetDeviceType() => PhoneKit.Ask(MobileSDKDllImport.getDeviceName);

    public static string iOSGetLifeCycleID() => PhoneKit.Ask(MobileSDKDllImport.getLifeCycleID);

    /// <summary>Returns the device's id for advertisers.</summary>
    public static string iOSGetDeviceIDFA() => PhoneKit.Ask(MobileSDKDllImport.getDeviceIDFA);

    public static string iOSGetDeviceID() => PhoneKit.Ask(MobileSDKDllImport.getDeviceID);

    /// <summary>Returns whether the device's system protection has been removed ("jailbreak").</summary>
    public static bool iOSIsDeviceHasRoot() => PhoneKit.Ask(MobileSDKDllImport.isRoot, fallback: false);

    public static void openBrowser(string pageUrl) => PhoneKit.Run(() => MobileSDKDllImport.openBrowser(pageUrl));

    public static void showADWebView(string pageUrl) => PhoneKit.Run(() => MobileSDKDllImport.showADWebView(pageUrl));
}
