using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class UtilTools
{
    /// <summary>Colours the first position in a text and returns it in <paramref name="position"/>.</summary>
    public string TranslatePos(string text, ref Vector2 position, string pattern)
    {
        if (!FindPosition(text, pattern, out var found, out var x, out var y))
            return text;
        position = new(x, y);
        return TileMap.list.Count == 0 ? text : ColorPosition(text, found, $"{x},{y}");
    }

    /// <summary>Returns the character of a code, or "?" for codes from 128 to 255.</summary>
    public string ASCII2String(int code) =>
        code switch
        {
            >= 0 and < 128 => ((char)code).ToString(),
            >= 128 and < 256 => "?",
            _ => "",
        };

    /// <summary>Marks all map positions in a text, so that other players' clients show them as links.</summary>
    public string? ConvertCoordContent(string? text) =>
        string.IsNullOrEmpty(text) ? text : Position().Replace(text, PositionMark + "$0");

    [GeneratedRegex(@"\d+[,，]\d+")]
    private static partial Regex Position();
}
