namespace Ordovan.Launch;

// The launcher's own short texts, which are available before any text table is loaded.
public static partial class LaunchInfo
{
    static readonly Dictionary<string, string> mWordsDict = [];

    public static void ClearWords() => mWordsDict.Clear();

    /// <summary>
    /// Reads lines of the form "key=value" with "\r\n" line ends. "[n]" becomes a line break. If a key occurs twice,
    /// the first is used.
    /// </summary>
    public static void SetWordsInfo(string? strWords)
    {
        if (!string.IsNullOrEmpty(strWords))
            LaunchUtils.ReadString(strWords, mWordsDict);
    }

    /// <summary>Returns the text of a key, or the key itself if there is none.</summary>
    public static string GetUdpateLangage(string strKey) => mWordsDict.GetValueOrDefault(strKey, strKey);
}
