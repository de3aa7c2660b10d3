namespace Ordovan.Launch;

/// <summary>The launcher's own short texts, there before any text table.</summary>
public static partial class LaunchInfo
{
    static readonly Dictionary<string, string> mWordsDict = [];

    public static void ClearWords() => mWordsDict.Clear();

    /// <summary>Lines "key=value" with "\r\n" line ends; the first line of a key wins and "[n]" is a line break.</summary>
    public static void SetWordsInfo(string? strWords)
    {
        if (!string.IsNullOrEmpty(strWords)) LaunchUtils.ReadString(strWords, mWordsDict);
    }

    /// <summary>The text of a key, or the key itself.</summary>
    public static string GetUdpateLangage(string strKey) => mWordsDict.GetValueOrDefault(strKey, strKey);
}
