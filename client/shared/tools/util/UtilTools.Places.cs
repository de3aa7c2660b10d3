using System.Globalization;
using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Tools;

// Functions that colour map positions in texts, and that convert values to texts.
public sealed partial class UtilTools
{
    /// <summary>
    /// The character that marks a position in texts that are sent to other players, so that their clients show it as a
    /// link.
    /// </summary>
    public const char PositionMark = '\u0003';

    const int FirstProvince = 1001;
    const int EndOfProvinces = 10030;

    /// <summary>
    /// Colours the first position in a text and adds the name of its province. A text without a position doesn't
    /// change.
    /// </summary>
    /// <param name="pattern">A regular expression with one group for each of the two numbers.</param>
    public string TranslateCityName(string text, string pattern)
    {
        if (
            !FindPosition(text, pattern, out var found, out var x, out var y)
            || TileMap.list is not [{ mapData: { } map }, ..]
        )
            return text;
        if (map.GetLandArea(new(x, y)) is not { parent: >= FirstProvince and < EndOfProvinces } area)
            return text;
        var province = API.Text.GetRegionString(PlaceNames.Province(area.parent));
        return ColorPosition(text, found, $"{province}:{x},{y}");
    }

    /// <summary>Returns a value as a text for players, or "null" for types without a text.</summary>
    public string GetVarList(VarStore store, int index) =>
        store.GetVarType(index) switch
        {
            VarType.VT_BOOL => store.GetBool(index) ? "true" : "false",
            VarType.VT_INT => store.GetInt(index).ToString(CultureInfo.InvariantCulture),
            VarType.VT_INT64 => store.GetInt64(index).ToString(CultureInfo.InvariantCulture),
            VarType.VT_FLOAT => store.GetFloat(index).ToString(CultureInfo.InvariantCulture),
            VarType.VT_DOUBLE => store.GetDouble(index).ToString(CultureInfo.InvariantCulture),
            VarType.VT_STRING => store.GetString(index),
            VarType.VT_WIDESTR => store.GetWideStr(index),
            VarType.VT_OBJECT => store.GetObject(index)?.ToString() ?? "null",
            _ => "null",
        };

    static bool FindPosition(string text, string pattern, out string found, out int x, out int y)
    {
        var match = Regex.Match(text, pattern);
        found = match.Value;
        x = 0;
        y = 0;
        if (!match.Success || match.Groups.Count < 3)
            return false;
        x = Tolerant.Int(match.Groups[1].Value);
        y = Tolerant.Int(match.Groups[2].Value);
        return true;
    }

    static string ColorPosition(string text, string position, string replacement)
    {
        var tag = $"<color=#72BD6AFF>{replacement}</color>";
        return text.Contains(tag) ? text : text.Replace(position, tag);
    }
}
