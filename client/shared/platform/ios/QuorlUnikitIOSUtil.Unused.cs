/*
 * Accepts the calls of a platform interface without acting on them. The static methods are the
 * commands and queries, and the instance methods at the end take the answers as text. Both sides
 * are empty, so no command leads to a callback, and the queries return an empty text or zero.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Not in use. An older interface of the platform SDK.</summary>
public sealed class QuorlUnikitIOSUtil
{
    public static void initUnikit(string gameObject) { }

    public static string VxdgetChannelUniqueName() => "";

    public static string VxdGetChannelName() => "";

    public static string getChannelAddress(string plistName) => "";

    /// <summary>
    /// Never returns "UNIKIT", whatever the plist name. LaunchiOS.iOSGetChannelUnikit asks the SDK
    /// for this value, so the two aren't interchangeable.
    /// </summary>
    public static string getChannelUnikit(string plistName) => "";

    public static void VxdSetGameRoleUid(string gameUID) { }

    /// <summary>
    /// Takes the same kind of values as LaunchiOS.InitiOSQuorlUnikit except for the name of the
    /// message object, which initUnikit takes separately. Neither method here starts the SDK.
    /// </summary>
    public static void callInitFunction(
        string appId,
        string appKey,
        string gameId,
        string pId,
        string channelId,
        bool isDebuge
    ) { }

    /// <summary>
    /// Neither LoginCallBack nor LoginCancelCallBacK follows this call, so code must not wait for
    /// them.
    /// </summary>
    public static void callUnikitLoginFunction() { }

    public static void callUnikitLoginOutFunction(int flag) { }

    public static void callUnikitCreateOrderNoFunction(string serverId, string account, string extra) { }

    public static void commonUnikitExpandedFunc(int type, string param) { }

    public static void VxdshowUserCenter() { }

    public static void VxdAppStorePayInit(string messageObjName, string sAgentid) { }

    public static void VxdShowFloatMeno(string gameID, string gameArea, string serverID) { }

    public static void VxdHideFloatMeno() { }

    public static void VxdSetRecommendMessage(string gameName, string serverName, string downloadUrl) { }

    public static void VxdSetFormUrl(string formUrl) { }

    public static void VxdSetOfficialUrl(string officialUrl) { }

    public static void VxdSetCustomerServiceEmail(string email) { }

    public static void VxdSetAgreementUrl(string agreementUrl) { }

    public static void VxdSetPolicyUrl(string policyUrl) { }

    public static void vxdShowNaverCafe() { }

    public static void vxdOpenEmail() { }

    public static void VxdWeChatRegister(string appID) { }

    /// <summary>
    /// The result is an int and not a bool, as in isWeiboAppInstalled. Both return 0 on all
    /// devices.
    /// </summary>
    public static int VxdWeChatCheck() => 0;

    public static void VxdWeChatShare(string title, string content, string image, string url) { }

    public static void VxdWChatShare(string title, string content, string image, string url) { }

    public static void VxdWChatShareImage(string title, string content, string image, string url) { }

    public static void VxdWChatShareFriendImage(string title, string content, string image, string url) { }

    public static void vxdWeiboShareImage(string title, string imagePath) { }

    public static int isWeiboAppInstalled() => 0;

    public static void vxdWeiboShare(string title, string content, string image, string url) { }

    public static void VxdFBSharePicLink(string text, string linkUrl, string picUrl) { }

    public static void VxdFacebookInviteFriends(string linkUrl, string picUrl) { }

    public static void VxdVKShare(string title, string desc, string link, string picUrl) { }

    /// <summary>
    /// Not linked to VxdSetDeviceBrightness: after setting 0.5 the result is still 0. If the setter
    /// ever gets a body, code that saves this value and restores it later would set the brightness
    /// to 0.
    /// </summary>
    public static float VxdGetCurrentDeviceBrightness() => 0;

    public static void VxdSetDeviceBrightness(float light) { }

    public static void trackRoleLevel(int level) { }

    public static void trackVIPLevel(int level, string roleID) { }

    /// <summary>
    /// This and the callbacks below ignore their text, so even malformed content causes no
    /// exception.
    /// </summary>
    public void InitCallBack(string str) { }

    public void LoginCallBack(string str) { }

    public void LoginOutCallBack(string str) { }

    public void LoginCancelCallBacK(string str) { }

    public void CreateOrderCallBack(string str) { }

    public void IAPProductInfoCallBack(string str) { }

    public void DoPayCallBack(string str) { }
}
