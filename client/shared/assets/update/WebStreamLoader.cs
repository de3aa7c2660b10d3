using System.Text;

namespace Ordovan.Lanuch.Utils;

/// <summary>The state of a download.</summary>
public enum WebLoadStatus
{
    /// <summary>Not in use: the download hasn't begun.</summary>
    WLS_INIT,

    /// <summary>Not in use: the download is waiting for the server.</summary>
    WLS_WAIT,

    /// <summary>The text was downloaded.</summary>
    WLS_SUCCESS,

    /// <summary>The download failed.</summary>
    WLS_ERROR,

    /// <summary>Not in use: the server hasn't answered in time.</summary>
    WLS_TIMEOUT,

    /// <summary>Not in use: the number of states.</summary>
    WLS_MAX,
}

public delegate void OnWebReqCallBack(string url, WebLoadStatus status, string content, VarStore? varStore);
public delegate void OnResponseCallBack(string content, WebLoadStatus status);

/// <summary>The download of texts, many at a time. Each request is answered exactly once, on the main thread.</summary>
public sealed class WebStreamLoader : Component
{
    public const float Timeout = 6;
    const int MaxTextLength = 4 << 20;

    /// <summary>The existing loader, or a new one.</summary>
    public static WebStreamLoader Instance =>
        SceneObject.FindAny<WebStreamLoader>() ?? new SceneObject(nameof(WebStreamLoader)).Add<WebStreamLoader>();

    /// <summary>Downloads a text. After a failure, the callback gets the error message instead.</summary>
    public void ReadStream(string strUrl, OnWebReqCallBack? oncallback, VarStore? varStore = null) =>
        Run(StartStreamReader(strUrl, oncallback, varStore));

    /// <summary>Sends bytes in a POST request. Line breaks are removed from the answer.</summary>
    public void ReadStream(string strUrl, byte[] postBytes, OnResponseCallBack? oncallback) =>
        Run(StartStreamReader(strUrl, oncallback, postBytes));

    static IEnumerator<Wait?> StartStreamReader(string strUrl, OnWebReqCallBack? oncallback, VarStore? varStore)
    {
        // Servers between the game and this address can cache old texts. The added number changes every five minutes,
        // so they return an old text for five minutes at most.
        var request = Web.Get($"{strUrl}?p={LaunchUtils.GetHttpReqPlus()}", Timeout, MaxTextLength);
        yield return Wait.For(request);
        var (status, content) = ReadResponse(strUrl, request);
        oncallback?.Invoke(strUrl, status, status == WebLoadStatus.WLS_SUCCESS ? content : request.Error, varStore);
    }

    static IEnumerator<Wait?> StartStreamReader(string strUrl, OnResponseCallBack? oncallback, byte[] postBytes)
    {
        var request = Web.Post(strUrl, postBytes, Timeout, MaxTextLength);
        yield return Wait.For(request);
        var (status, content) = ReadResponse(strUrl, request);
        oncallback?.Invoke(content.Replace("\r\n", ""), status);
    }

    static (WebLoadStatus, string) ReadResponse(string url, Request request)
    {
        if (request.Error.Length == 0)
            return (WebLoadStatus.WLS_SUCCESS, Encoding.UTF8.GetString((byte[])request.Result!));
        LogHelper.LogWarning(url, " ", request.Error);
        return (WebLoadStatus.WLS_ERROR, "");
    }
}
