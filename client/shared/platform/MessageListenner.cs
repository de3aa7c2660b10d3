using System.Text.Json;

namespace Ordovan.Core.Helpers;

public delegate void SendMessageDelegate(string methodName, string data);

/// <summary>The receiver of messages from the platform's SDK.</summary>
public sealed class MessageListenner : Component
{
    /// <summary>
    /// The messages whose data must not be logged, because it contains the player's session or private data.
    /// </summary>
    static readonly HashSet<string> secret =
    [
        LoginCallbackDefine.ANDROID_ON_LOGIN_SUCCESS,
        LoginCallbackDefine.ANDROID_ON_LOGIN_FAIL,
        LoginCallbackDefine.ANDROID_ON_LOGIN_CANCEL,
        LoginCallbackDefine.IOS_ON_LOGIN_CALLBACK,
        LoginCallbackDefine.UWP_ON_GET_PUSH_TOKEN,
        AidedCallbackDefine.ONSIGNAPPLELOGINCOMPLETE,
        LoginCallbackDefine.UWP_ON_LOGIN_CALLBACK,
        AidedCallbackDefine.ONGETBINDMOBILEOREMAIL,
        AidedCallbackDefine.ONGETOLDMOBILEVERIFYCODERESULT,
        AidedCallbackDefine.ONCHECKOLDMOBILENUMBERRESULT,
        AidedCallbackDefine.ONGETNEWMOBILEVERIFYCODERESULT,
        AidedCallbackDefine.ONBINDNEWMOBILECHANGERESULT,
        AidedCallbackDefine.ONMATCHINGROLERESULT,
        AidedCallbackDefine.ONAUTHEMAILROLE,
    ];

    SendMessageDelegate? OnSendMessage;

    public void SetMessageDelegate(SendMessageDelegate? message) => OnSendMessage = message;

    /// <summary>
    /// Reads a message of the platform's SDK, which is JSON with "method" and "data", and passes it on.
    /// </summary>
    public void OnMessage(string message)
    {
        string method;
        string data;
        try
        {
            using var json = JsonDocument.Parse(message);
            method = json.RootElement.GetProperty("method").GetString() ?? "";
            var content = json.RootElement.GetProperty("data");
            data = LaunchInfo.bAndroid ? content.ToString() : content.GetRawText();
        }
        catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Error($"A message of the platform can't be read: {fault.Message}");
            return;
        }
        LogHelper.Log("OnMessage:", secret.Contains(method) ? method : message);
        OnSendMessage?.Invoke(method, data);
    }
}
