using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The check of names that players choose, and the filter that masks words in texts that they publish. Only the client
/// checks words, because their list depends on its edition. Everything else about names is in <see
/// cref="PlayerNames"/>, which the server checks, too.
/// </summary>
public sealed class FilterManager
{
    public const int Acceptable = 0;
    public const int Empty = 1;
    public const int TooLong = 2;

    /// <summary>The name contains a word or a character that isn't allowed.</summary>
    public const int Filtered = 3;

    const int DefaultMaxLength = 16;
    const int Unset = -1;

    /// <summary>Returns what is wrong with the name of a player, or 0 if it can be used.</summary>
    public int GetFilterType(string name)
    {
        if (IsZeroLength(name))
            return Empty;
        if (IsOverMaxLength(name))
            return TooLong;
        return IsNameAllowed(name) ? Acceptable : Filtered;
    }

    /// <summary>Returns whether players can give a name to something, such as an alliance, a city or a fort.</summary>
    /// <param name="maxWidth">The greatest length, see <see cref="PlayerNames"/>. Not needed if the text field already
    /// limits it.</param>
    public bool IsNameAllowed(string name, int maxWidth = int.MaxValue) =>
        !IsContainFilterWords(name) && PlayerNames.Fits(name, maxWidth);

    /// <summary>Tells players what is wrong with their new name, and returns whether anything is.</summary>
    public bool ComplainAbout(string name)
    {
        var key = GetFilterType(name) switch
        {
            Acceptable => null,
            Empty => "UI_NameZero",
            TooLong => "UI_NameMax",
            _ => PlayerNames.NotAllowed,
        };
        if (key is not null)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(key));
        return key is not null;
    }

    public bool IsZeroLength(string? text) => string.IsNullOrEmpty(text);

    /// <summary>The greatest length of a player's name.</summary>
    public int LongestName => PlayerNames.LongestRole(GetMaxLength());

    /// <summary>Returns the length from which on a player's name is too long.</summary>
    public int GetMaxLength() => API.Text.GetGameConfigInt(PlayerNames.RoleSetting, DefaultMaxLength);

    /// <summary>Returns whether a name is too long for a player. An ideograph counts as two letters.</summary>
    public bool IsOverMaxLength(string? name)
    {
        var isUnset = GetMaxLength() == Unset;
        if (isUnset)
            LogHelper.LogWarning("GameConfig  CreateRoleNameMax is error!");
        return isUnset || PlayerNames.Width(name) > LongestName;
    }

    /// <summary>Returns whether the text contains a filtered word. This is also true for an empty text.</summary>
    public bool IsContainFilterWords(string? text) =>
        string.IsNullOrEmpty(text) || API.Text.FilterList.Exists(text.Contains);

    /// <summary>
    /// Replaces each word of the filter list with the filter text. A number from the list isn't replaced if it is part
    /// of a map position in the text.
    /// </summary>
    /// <param name="autoAddNoFilterFlag">Whether to mark these positions, so that other clients show them as
    /// links.</param>
    public string FilterWords(string? text, string filter, bool autoAddNoFilterFlag)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        List<string> positions =
        [
            .. Regex.Matches(text, ChatData.Englishpattern).Select(static match => match.Value),
            .. Regex.Matches(text, ChatData.Chinapattern).Select(static match => match.Value),
        ];
        foreach (var word in API.Text.FilterList)
        {
            if (!text.Contains(word))
                continue;
            var canBeCoordinate = Tolerant.Int(word) is >= 1 and < AreaGrid.MapSize;
            var positionsWithWord = canBeCoordinate ? positions.FindAll(position => position.Contains(word)) : [];
            if (positionsWithWord.Count == 0)
                text = text.Replace(word, filter);
            else if (autoAddNoFilterFlag)
                foreach (var position in positionsWithWord)
                    text = text.Replace(position, UtilTools.PositionMark + position);
        }
        return text;
    }

    // ---------- not in use

    /// <summary>Cuts a name to the greatest length that players' names can have.</summary>
    public void SubStringByMax(ref string name)
    {
        if (GetMaxLength() >= 0 && name is not null)
            name = PlayerNames.Cut(name, LongestName);
    }
}
