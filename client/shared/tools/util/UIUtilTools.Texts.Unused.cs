using System.Text;

namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet, except tests.
public sealed partial class UIUtilTools
{
    public bool IsChinese(char letter) => letter is >= '\u4E00' and <= '\u9FA5';

    public int GetWordCount(string? text) => Encoding.UTF8.GetByteCount(text ?? "");

    /// <summary>
    /// Returns the beginning of the text that fits into this length. An ideograph counts as two letters.
    /// </summary>
    public string CutToLength(string text, int maxLength) => PlayerNames.Cut(text, maxLength);

    /// <summary>
    /// Returns how many ideographs can be added to the text before it reaches the limit. Two letters count as one
    /// ideograph.
    /// </summary>
    public int CheckWordsIsFull(string? text, int limit) => limit - GetStrLength(text) / 2;

    /// <summary>Returns what an alliance of this rank is called, such as "Kingdom".</summary>
    public string GetContryLevel(int rank) => AllianceTexts.GetRankName(rank);
}
