using System.Text;

namespace Ordovan.GameLogic.Tools;

// Functions for requests to the publisher's web services, which check a signature of each request.
public sealed partial class UtilTools
{
    const string LogPrefix = "Ordovan.GameLogic.Tools.UtilTools/VexaWebRequestPost()/ ";

    static readonly string[] neededForSignature = ["accessId", "accessType", "accessPasswd", "second", "signVersion"];
    static readonly string[] neverSigned = ["callback", "accessVerify", "postBody", "_", "Content-Type"];

    /// <summary>
    /// Returns the signature that is sent with a request as "accessVerify". It is a hash of the JSON body, the path,
    /// the values of the headers and parameters in the order of their names, and the key. Missing values are logged,
    /// but the request is signed without them.
    /// </summary>
    public string signature(
        string? uri,
        string method,
        string? requestBody,
        IReadOnlyDictionary<string, string>? header,
        IReadOnlyDictionary<string, string>? param,
        string? accessKey
    )
    {
        var signed = MergeDictionary(header is null ? null : new(header), param);
        if (string.IsNullOrEmpty(accessKey))
            LogHelper.LogError("accessKey is empty");
        if (string.IsNullOrEmpty(uri))
            LogHelper.LogError("uri is empty");
        validateNotEmpty(signed, neededForSignature);

        var text = new StringBuilder();
        if (SendsJson(method, header))
            text.Append(requestBody);
        text.Append(uri);
        foreach (var (name, value) in DictionarySort(signed) ?? [])
            if (!neverSigned.Contains(name))
                text.Append(value);
        text.Append(accessKey);

        var digest = LaunchUtils.GetStringMd5(text.ToString());
        LogHelper.Log("accessVerify:", digest);
        return digest;
    }

    bool SendsJson(string method, IReadOnlyDictionary<string, string>? headers) =>
        containsIgnoreCase("POST", method)
        && headers is not null
        && headers.Any(entry =>
            containsIgnoreCase(entry.Key, "content-type") && containsIgnoreCase(entry.Value, "application/json")
        );

    /// <summary>
    /// Adds the entries of the second map that are missing in the first one, and returns the first one.
    /// </summary>
    public Dictionary<string, string> MergeDictionary(
        Dictionary<string, string>? first,
        IReadOnlyDictionary<string, string>? second
    )
    {
        first ??= [];
        foreach (var (key, value) in second ?? new Dictionary<string, string>())
            first.TryAdd(key, value);
        return first;
    }

    /// <summary>Moves the entries to a list in alphabetical order. Returns null if there are none.</summary>
    public List<KeyValuePair<string, string>>? DictionarySort(Dictionary<string, string> map)
    {
        if (map.Count == 0)
            return null;
        List<KeyValuePair<string, string>> sorted =
        [
            .. map.OrderBy(static entry => entry.Key, StringComparer.OrdinalIgnoreCase),
        ];
        map.Clear();
        return sorted;
    }

    /// <summary>Logs an error for each key without a value.</summary>
    public void validateNotEmpty(IReadOnlyDictionary<string, string> map, IEnumerable<string> keys)
    {
        foreach (var key in keys)
            if (string.IsNullOrEmpty(map.GetValueOrDefault(key)))
                LogHelper.LogError(key, " is empty");
    }

    /// <summary>Returns whether a text contains another one, ignoring case.</summary>
    public bool containsIgnoreCase(string searched, string text) =>
        text.Contains(searched, StringComparison.OrdinalIgnoreCase);

    /// <summary>Converts bytes to hexadecimal digits.</summary>
    public string enCode(byte[] bytes) => Convert.ToHexString(bytes);

    /// <summary>
    /// Sends a request. The callback is called once, with whether it worked, and with the answer or the error.
    /// </summary>
    public Routine? StartVexaWebRequestPost(
        string url,
        string postData,
        IReadOnlyDictionary<string, string> headers,
        Action<bool, string>? callback
    ) => API.UpdateFrame.StartRoutine?.Invoke(VexaWebRequestPost(url, postData, headers, callback));

    /// <summary>The coroutine of <see cref="StartVexaWebRequestPost"/>, which starts it.</summary>
    public IEnumerator<Wait?> VexaWebRequestPost(
        string url,
        string postData,
        IReadOnlyDictionary<string, string> headers,
        Action<bool, string>? callback
    )
    {
        LogHelper.Log(LogPrefix, "url : ", url);
        LogHelper.Log(LogPrefix, "postData : ", postData);
        var request = Web.Post(url, Encoding.UTF8.GetBytes(postData), headers: headers);
        yield return Wait.For(request);
        var isSuccessful = request.Error.Length == 0;
        var answer = isSuccessful ? Encoding.UTF8.GetString((byte[])request.Result!) : request.Error;
        if (isSuccessful)
            LogHelper.Log(LogPrefix, "success : ", answer);
        else
            LogHelper.LogError(LogPrefix, "error : ", answer);
        callback?.Invoke(isSuccessful, answer);
    }

    // ---------- not in use

    public string byteToHexStr(byte[]? bytes, int length) =>
        bytes is null || bytes.Length < length ? "" : Convert.ToHexString(bytes, 0, length);
}
