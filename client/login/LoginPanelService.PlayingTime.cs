using System.Globalization;
using System.Net.NetworkInformation;
using System.Text;
using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.Service;

// Asks the account service whether the player may play at this hour. The configuration switches this on for countries
// whose laws limit the playing time of young players.
public sealed partial class LoginPanelService
{
    const int GbkCodePage = 936;
    const string AgePath = "/AntiAddiction/V2/info";

    static readonly Encoding gbk = CodePagesEncodingProvider.Instance.GetEncoding(GbkCodePage)!;

    /// <summary>Logs in at the account service, which then says whether the account may play at this hour.</summary>
    IEnumerator<Wait?> CheckPlayingTime()
    {
        var account = API.Tools.enCode(gbk.GetBytes(Login.strCurrentUserName));
        var pwd = LaunchUtils.GetStringMd5(Login.strCurrentPassword);
        var uuid = API.Tools.enCode(gbk.GetBytes(GetMacAddress()));
        var gameid = Config.gameId;
        var returnType = "json";
        LogHelper.Hide(pwd);
        var signed =
            Config.accessId + Config.accessPassword + Config.accessType + account + pwd + uuid + gameid + returnType;
        var sVerifyStr = LaunchUtils.GetStringMd5(signed + Config.accessKey);
        var url =
            $"{Config.passportUrl}/passport/generalLogin.do"
            + $"?accessId={Config.accessId}&accessPasswd={Config.accessPassword}&accessType={Config.accessType}"
            + $"&account={account}&pwd={pwd}&uuid={uuid}&gameId={gameid}&returnType={returnType}&sVerifyStr={sVerifyStr}&extendValue=PC&version=2";
        if (SendRequest(url) is not { } request)
            yield break;
        yield return Wait.For(request);
        if (ReadAnswer(request) is not { } answer)
            yield break;
        if (PlatformReply.HasSucceeded(answer))
            API.UpdateFrame.StartRoutine?.Invoke(AskForPlayingTime(Json.Text(answer, "aid")));
        else
            API.CommonUI.ShowSystemText(PlatformReply.GetMessage(answer));
    }

    /// <summary>Asks whether the account may play at this hour, and enters the game if it may.</summary>
    /// <param name="aid">The id of the account at the account service.</param>
    IEnumerator<Wait?> AskForPlayingTime(string aid)
    {
        var second = GameTime.GetServerTimestamp.ToString(CultureInfo.InvariantCulture);
        var path = $"{AgePath}/{Config.gameId}/{aid}/{GetMacAddress()}";
        var header = new Dictionary<string, string>
        {
            ["accessId"] = Config.accessId,
            ["accessType"] = Config.accessType,
            ["accessPasswd"] = Config.accessPassword,
            ["second"] = second,
            ["signVersion"] = "1.0",
        };
        var accessVerify = API.Tools.signature(path, "GET", null, header, null, Config.accessKey);
        var query = string.Join('&', header.Select(static entry => $"{entry.Key}={entry.Value}"));
        var url = $"{Config.uscloudUrl}{path}?{query}&accessVerify={accessVerify}";
        if (SendRequest(url) is not { } request)
            yield break;
        yield return Wait.For(request);
        if (ReadAnswer(request) is not { } answer)
            yield break;
        if (Json.Text(answer, "code") != "success" || answer["data"] is not JsonObject data)
        {
            ReportFailure(AgePath, "=====error!!");
            yield break;
        }
        var refusal = FindRefusal(
            Json.Text(data, "fcmStateCode"),
            Json.Text(data, "identity_status"),
            Json.Text(data, "eps")
        );
        if (refusal is null)
            CheckForUpdates();
        else if (refusal.Length > 0)
            API.CommonUI.ShowMsgBox(refusal);
    }

    /// <summary>
    /// Returns why the account isn't allowed to play now. Null means that it is allowed, and an empty text that the
    /// reason is unknown.
    /// </summary>
    /// <param name="state">Whether the account may play, as a code of the account service, like the other two.</param>
    /// <param name="identity">How far the player has proved their identity.</param>
    static string? FindRefusal(string state, string identity, string reason) =>
        state switch
        {
            "4" or "5" or "7" => API.Text.GetUIString("LoginPanelErrorCode1"), // "The login failed."
            "9" => API.Text.GetUIString("LoginPanelErrorCode6"), // "This account is closed."
            "3" or "6" or "8" => GetIdentityRefusal(identity, reason),
            _ => null,
        };

    static string GetIdentityRefusal(string identity, string reason) =>
        (identity, reason) switch
        {
            ("1", _) => API.Text.GetSysString("ErrorCode55012"), // "Your login has expired. Please log in again."
            ("2", _) => API.Text.GetUIString("LoginPanelErrorCode3"), // "Your identity is still…"
            ("4", "13114") => API.Text.GetUIString("LoginPanelErrorCode4"), // "Your identity must…"
            ("4", _) => API.Text.GetUIString("LoginPanelErrorCode2"), // "This account cannot log in at this hour."
            _ => "",
        };

    /// <summary>
    /// Sends a request. Returns null if the address doesn't use HTTPS, because the address contains secrets.
    /// </summary>
    static Request? SendRequest(string url)
    {
        if (url.StartsWith("https://", StringComparison.Ordinal))
            return Web.Get(url);
        ReportFailure("The account service has no safe address.");
        return null;
    }

    static JsonObject? ReadAnswer(Request request)
    {
        if (request.Error.Length > 0)
        {
            ReportFailure("The account service does not answer: ", request.Error);
            return null;
        }
        var answer = Json.Read(Encoding.UTF8.GetString((byte[])request.Result!)) as JsonObject;
        if (answer is null)
            ReportFailure("The account service's answer can't be read.");
        return answer;
    }

    /// <summary>Logs an error and tells the player, who can press the button again afterwards.</summary>
    static void ReportFailure(string why, string more = "")
    {
        LogHelper.LogError(why, more);
        API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21122")); // "The account could not be checked."
    }

    /// <summary>Returns the hardware address of a network device, or an empty text if none has one.</summary>
    public static string GetMacAddress()
    {
        var address = "";
        foreach (var device in NetworkInterface.GetAllNetworkInterfaces())
        {
            address = device.GetPhysicalAddress().ToString();
            if (device.Description == "en0" || address.Length > 0)
                break;
        }
        return address;
    }
}
