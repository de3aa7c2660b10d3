/*
 * Sends sharing, invitation and score requests to the native SDK, and checks the answers that come
 * back. A request goes from an iOS method through PhoneKit.Run to the function in
 * ShareServerDllImport, and from there through PhoneKit.Call to the SDK. Without an SDK it ends
 * there silently. The On...Result methods handle the way back: each names the members its answer
 * must have and leaves the rest to Read. Requests and answers share no state, so nothing here
 * links an answer to its request.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class ShareServerDllImport
{
    /// <summary>
    /// The result is false in three cases: the SDK says so, there is no SDK, or its answer isn't a
    /// bool.
    /// </summary>
    public static bool CheckWeChatIsInstalled() => PhoneKit.GetAnswer(otherwise: false);

    /// <summary>
    /// The method's name is what the SDK receives as the function's name, filled in by
    /// CallerMemberName, so renaming the method changes which function is called. The arguments
    /// have no names on the way, only their order in the array counts.
    /// </summary>
    public static void ShareWebPageWithWeChat(
        string title,
        string content,
        string imageUrl,
        string pageUrl,
        string sceneValue
    ) => PhoneKit.Call([title, content, imageUrl, pageUrl, sceneValue]);

    /// <summary>
    /// Passes four values where ShareWebPageWithWeChat passes five: there is no page address, so
    /// sceneValue is at index 3 and not 4.
    /// </summary>
    public static void ShareBigImageWithWeChat(string title, string content, string imageUrl, string sceneValue) =>
        PhoneKit.Call([title, content, imageUrl, sceneValue]);

    public static void ShareVideoWithWeChat(string title, string content, string videoUrl, string sceneValue) =>
        PhoneKit.Call([title, content, videoUrl, sceneValue]);

    public static void ShareWebPageWithFacebook(string title, string content, string imageUrl, string pageUrl) =>
        PhoneKit.Call([title, content, imageUrl, pageUrl]);

    public static void ShareVideoWithFacebook(string videoUrl, string previewImageUrl) =>
        PhoneKit.Call([videoUrl, previewImageUrl]);

    public static void InviteFriendWithFacebook(string appUrl, string imageUrl) => PhoneKit.Call([appUrl, imageUrl]);

    /// <summary>
    /// The number travels as a boxed int in the object array, so the SDK receives an int and not a
    /// text.
    /// </summary>
    public static void SendGameScoresToFacebook(int scores) => PhoneKit.Call([scores]);

    /// <summary>
    /// Without arguments, PhoneKit.Call passes an empty array to the SDK and not null.
    /// </summary>
    public static void FetchScoresOfFacebook() => PhoneKit.Call();

    public static void ShareWebPageWithVK(string title, string content, string imageUrl, string pageUrl) =>
        PhoneKit.Call([title, content, imageUrl, pageUrl]);

    public static void GetVKFriendsListOfInstalledApp() => PhoneKit.Call();

    public static void GetAllVKFriendsList() => PhoneKit.Call();

    public static void InviteFriendToInstallApp(string userid, string content) => PhoneKit.Call([userid, content]);

    public static void JoinVKCommunityGroup(string groupid) => PhoneKit.Call([groupid]);

    public static void InviteFriendToCommunityGroup(string groupid, string userid) => PhoneKit.Call([groupid, userid]);
}

// Sharing, and the answers of the native SDK. These have no handlers yet, so they are only checked and logged.
public static partial class ShareServeriOS
{
    /// <summary>
    /// Run logs an exception from the SDK instead of passing it on, so the caller doesn't learn of
    /// a failure. The step through ShareServerDllImport is needed: if PhoneKit.Call stood here
    /// directly, the SDK would get the name iOSShareWebPageWithFacebook.
    /// </summary>
    public static void iOSShareWebPageWithFacebook(string title, string content, string imageUrl, string pageUrl) =>
        PhoneKit.Run(() => ShareServerDllImport.ShareWebPageWithFacebook(title, content, imageUrl, pageUrl));

    public static void iOSShareVideoWithFacebook(string videoUrl, string previewImageUrl) =>
        PhoneKit.Run(() => ShareServerDllImport.ShareVideoWithFacebook(videoUrl, previewImageUrl));

    public static void iOSInviteFriendWithFacebook(string appUrl, string imageUrl) =>
        PhoneKit.Run(() => ShareServerDllImport.InviteFriendWithFacebook(appUrl, imageUrl));

    public static void iOSSendGameScoresToFacebook(int scores) =>
        PhoneKit.Run(() => ShareServerDllImport.SendGameScoresToFacebook(scores));

    public static void iOSFetchScoresOfFacebook() => PhoneKit.Run(ShareServerDllImport.FetchScoresOfFacebook);

    public static void iOSShareWebPageWithVK(string title, string content, string imageUrl, string pageUrl) =>
        PhoneKit.Run(() => ShareServerDllImport.ShareWebPageWithVK(title, content, imageUrl, pageUrl));

    public static void iOSGetVKFriendsListOfInstalledApp() =>
        PhoneKit.Run(ShareServerDllImport.GetVKFriendsListOfInstalledApp);

    public static void iOSGetAllVKFriendsList() => PhoneKit.Run(ShareServerDllImport.GetAllVKFriendsList);

    /// <summary>
    /// The SDK function called here is InviteFriendToInstallApp, whose name doesn't mention VK.
    /// Search for that name when tracing the call.
    /// </summary>
    public static void iOSInviteFriendWithVK(string userid, string content) =>
        PhoneKit.Run(() => ShareServerDllImport.InviteFriendToInstallApp(userid, content));

    public static void iOSJoinVKCommunityGroup(string groupid) =>
        PhoneKit.Run(() => ShareServerDllImport.JoinVKCommunityGroup(groupid));

    public static void iOSInviteFriendToCommunityGroup(string groupid, string userid) =>
        PhoneKit.Run(() => ShareServerDllImport.InviteFriendToCommunityGroup(groupid, userid));

    /// <summary>
    /// The handler may be null and is never invoked, here and in the other result methods. A caller
    /// that passes one gets no reply through it.
    /// </summary>
    public static void OnWeChatSharedResult(string data, LoginService.OnLoginHandler? handler) => Read(data, ["code"]);

    public static void OnFacebookSharedResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["status", "errmsg", "info"]);

    public static void OnFacebookInvitedFriendResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["status", "errmsg", "info"]);

    public static void OnSendGameScoresToFacebookResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["score", "errmsg"]);

    public static void OnFetchScoresOfFacebookResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["errmsg", "list"]);

    public static void OnVKSharedResult(string data, LoginService.OnLoginHandler? handler) => Read(data, ["status"]);

    public static void OnGetVKFriendsOfInstalledAppResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["list"]);

    public static void OnGetAllVKFriendsResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["list"]);

    public static void OnInviteVKFriendToInstallAppResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["status"]);

    public static void OnInviteVKFriendToCommunityGroupResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["status"]);

    public static void OnJoinVKCommunityGroupResult(string data, LoginService.OnLoginHandler? handler) =>
        Read(data, ["status"]);

    /// <summary>Logs the SDK's answer and checks that it has the given members. Nothing else is done with it.</summary>
    static void Read(string data, string[] members, [CallerMemberName] string name = "")
    {
        // The name is that of the calling method, for example "OnVKSharedResult", so the log shows
        // which answer came in. Logging comes first so that the text is on record even if parsing
        // it throws.
        LogHelper.Log(name, data);
        // Parse returns null for the JSON text "null", which ends the check quietly. An empty or
        // malformed text throws a JsonException instead, and as nothing catches it here, it
        // reaches the caller.
        if (JsonNode.Parse(data) is not { } answer)
            return;
        // Only the check inside RequireText matters, so its result is dropped. The members are
        // checked in the order given, for example "status", "errmsg" and then "info".
        foreach (var member in members)
            Json.RequireText(answer, member);
    }
}
