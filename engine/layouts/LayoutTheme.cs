using System.Globalization;

namespace Engine;

/// <summary>
/// The colours and styles that layouts can use. Those of a single file take precedence over those of the theme.
/// </summary>
public sealed class LayoutTheme(LayoutTheme? shared = null)
{
    readonly Dictionary<string, Color> colors = [];
    readonly Dictionary<string, LayoutNode> styles = [];

    public IReadOnlyDictionary<string, Color> Colors => colors;
    public IReadOnlyDictionary<string, LayoutNode> Styles => styles;

    internal void Add(string name, Color color) => colors[name] = color;

    internal void Add(LayoutNode style) => styles[style.Name] = style;

    internal LayoutNode? Style(string name) => styles.GetValueOrDefault(name) ?? shared?.Style(name);

    /// <summary>
    /// Reads a colour: "gold", "#D9B36A", "#D9B36A80", or one of them with an opacity in percent, such as "night/60".
    /// </summary>
    public bool TryColor(string text, out Color color)
    {
        var slash = text.IndexOf('/');
        var opacityPercent = 100f;
        color = default;
        if (slash >= 0 && !float.TryParse(text.AsSpan(slash + 1), CultureInfo.InvariantCulture, out opacityPercent))
            return false;
        var name = slash < 0 ? text : text[..slash];
        if (
            !colors.TryGetValue(name, out color)
            && !TryReadColor(name, out color)
            && shared?.TryColor(name, out color) != true
        )
            return false;
        color = color with { A = color.A * opacityPercent / 100 };
        return true;
    }

    static bool TryReadColor(string text, out Color color)
    {
        color = default;
        if (
            text.Length is not (7 or 9)
            || text[0] != '#'
            || !uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, null, out var bits)
        )
            return false;
        if (text.Length == 7)
            bits = bits << 8 | 255;
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }
}
