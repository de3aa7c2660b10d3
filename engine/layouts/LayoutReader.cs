using System.Globalization;
using System.Numerics;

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
        var strength = 100f;
        color = default;
        if (slash >= 0 && !float.TryParse(text.AsSpan(slash + 1), CultureInfo.InvariantCulture, out strength))
            return false;
        var name = slash < 0 ? text : text[..slash];
        if (
            !colors.TryGetValue(name, out color)
            && !TryReadColor(name, out color)
            && shared?.TryColor(name, out color) != true
        )
            return false;
        color = color with { A = color.A * strength / 100 };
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

/// <summary>
/// A reader for layout files. Each line is an object, and children are indented by two more spaces. README.md in the
/// layouts folder describes the format. This class knows neither widgets nor drawing, so that tools can use it to check
/// layouts.
/// </summary>
public static class LayoutReader
{
    static readonly string[] anchorWords = ["tl", "t", "tr", "l", "c", "r", "bl", "b", "br"];
    static readonly string[] marks = ["hide", "notouch", "whole"];

    public static LayoutTheme ReadTheme(string text, string file)
    {
        var theme = new LayoutTheme();
        if (ReadLines(text, file, theme) is { } root)
            throw root.Fault("only colours and styles may stand in a theme");
        return theme;
    }

    /// <summary>Reads the root of a layout: a "panel", "cell" or "item". Its value "root" says which.</summary>
    public static LayoutNode Read(string text, string file, LayoutTheme shared)
    {
        var theme = new LayoutTheme(shared);
        return ReadLines(text, file, theme)
            ?? throw new LayoutException(file, 1, "no panel, cell or item in this file");
    }

    static LayoutNode? ReadLines(string text, string file, LayoutTheme theme)
    {
        LayoutNode? root = null;
        var open = new List<(int Indent, LayoutNode Node)>();
        var number = 0;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            number++;
            var words = line.TrimStart(' ');
            if (words.Length == 0 || words[0] == '#')
                continue;
            if (words[0] == '\t')
                throw new LayoutException(file, number, "indent with blanks, not with tabs");
            var indent = line.Length - words.Length;
            var tokens = Split(words, file, number);

            while (open.Count > 0 && open[^1].Indent >= indent)
                open.RemoveAt(open.Count - 1);
            if (open.Count == 0)
            {
                if (indent > 0)
                    throw new LayoutException(file, number, "indented, but nothing stands above it");
                var first = ReadTop(tokens, file, number, theme);
                if (first == null)
                    continue;
                if (first["root"] != null)
                {
                    if (root != null)
                        throw first.Fault($"a second root beside '{root.Name}'");
                    root = first;
                }
                open.Add((indent, first));
            }
            else
            {
                var node = open[^1].Node;
                foreach (var name in tokens[0].Text.Split('/'))
                    node = GetOrAddChild(node, name, file, number);
                ReadRest(node, tokens, 1, theme);
                open.Add((indent, node));
            }
        }
        foreach (var style in theme.Styles.Values)
            style.DropOwnValues();
        root?.DropOwnValues();
        return root;
    }

    static LayoutNode? ReadTop(List<Token> tokens, string file, int line, LayoutTheme theme)
    {
        var word = tokens[0].Text;
        if (tokens.Count < 2)
            throw new LayoutException(file, line, $"'{word}' without a name");
        var node = new LayoutNode
        {
            Name = tokens[1].Text,
            File = file,
            Line = line,
        };
        switch (word)
        {
            case "color":
                if (tokens.Count != 3 || !theme.TryColor(tokens[2].Text, out var color))
                    throw node.Fault($"colour '{node.Name}' needs a value such as #D9B36A");
                theme.Add(node.Name, color);
                return null;
            case "style":
                ReadRest(node, tokens, 2, theme);
                theme.Add(node);
                return node;
            case "panel" or "cell" or "item":
                ReadRest(node, tokens, 2, theme);
                node["root"] = word;
                return node;
            default:
                throw node.Fault($"'{word}' at the top: panel, cell, item, style or color expected");
        }
    }

    static LayoutNode GetOrAddChild(LayoutNode parent, string name, string file, int line)
    {
        if (name.Length == 0)
            throw new LayoutException(file, line, "a name is empty");
        var child = parent.Children.Find(c => c.Name == name);
        if (child == null)
            parent.Children.Add(child = new() { Name = name });
        child.File = file;
        child.Line = line;
        return child;
    }

    static void ReadRest(LayoutNode node, List<Token> tokens, int from, LayoutTheme theme)
    {
        // Apply styles immediately, so that "Child=" finds the children that they add. The line's own words are applied
        // last and override them.
        var own = new LayoutNode { File = node.File, Line = node.Line };
        LayoutNode? extra = null;
        foreach (var token in tokens.Skip(from))
        {
            var word = token.Text;
            if (token.Quoted)
                own["text"] = word;
            else if (word[0] == '@')
                own["key"] = word[1..];
            // Reject a second component of the same type, because it would replace the first.
            else if (word[0] == '+' && own.Extras.Exists(e => e.Name == word[1..]))
                throw node.Fault($"'{word}' stands here twice");
            else if (word[0] == '+')
                own.Extras.Add(
                    extra = new()
                    {
                        Name = word[1..],
                        File = node.File,
                        Line = node.Line,
                    }
                );
            else if (word.IndexOf('=') is > 0 and var at)
                ReadValue(node, extra ?? own, word[..at], word[(at + 1)..]);
            else if (word == "fill")
            {
                own.Place("c");
                own.SetWidth(null);
                own.SetHeight(null);
            }
            else if (anchorWords.Contains(word))
                own.Place(word);
            else if (char.IsAsciiDigit(word[0]) || word[0] is '*' or '-')
                ReadPlace(own, word);
            else if (marks.Contains(word))
                own[word] = "1";
            else if (theme.Style(word) is { } style)
                node.Apply(style);
            else
                throw node.Fault($"no style '{word}'");
        }
        node.ApplyLine(own);
    }

    /// <summary>
    /// Reads a value. "key=value" belongs to the object. "Child=text", "Child=@Key" and "Child.key=value" change a
    /// child that a style added.
    /// </summary>
    static void ReadValue(LayoutNode node, LayoutNode own, string key, string value)
    {
        var dot = key.LastIndexOf('.');
        if (dot < 0 && !char.IsAsciiLetterUpper(key[0]))
        {
            own[key] = value;
            return;
        }
        var child = node.Find(dot < 0 ? key : key[..dot])
            ?? throw node.Fault($"no child '{(dot < 0 ? key : key[..dot])}' to set");
        var word = new LayoutNode { File = node.File, Line = node.Line };
        if (dot >= 0)
            word[key[(dot + 1)..]] = value;
        else if (value.StartsWith('@'))
            word["key"] = value[1..];
        else
            word["text"] = value;
        child.ApplyLine(word);
    }

    /// <summary>
    /// Reads a position such as "24,16", or a size such as "200x48". A star in a size stretches. "24,16,24,60" adds the
    /// insets on the far sides.
    /// </summary>
    static void ReadPlace(LayoutNode own, string word)
    {
        var parts = word.Split('x');
        if (parts.Length == 2)
        {
            own.SetWidth(parts[0] == "*" ? null : Number(parts[0]));
            own.SetHeight(parts[1] == "*" ? null : Number(parts[1]));
            return;
        }
        parts = word.Split(',');
        if (parts.Length is not (2 or 4))
            throw own.Fault($"'{word}' is neither a place (24,16) nor a size (200x48)");
        var near = new Vector2(Number(parts[0]), Number(parts[1]));
        own.Place(near, parts.Length == 2 ? near : new(Number(parts[2]), Number(parts[3])));

        float Number(string text) =>
            float.TryParse(text, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw own.Fault($"'{word}' holds no number '{text}'");
    }

    readonly record struct Token(string Text, bool Quoted);

    static List<Token> Split(ReadOnlySpan<char> line, string file, int number)
    {
        var tokens = new List<Token>(8);
        var word = new System.Text.StringBuilder();
        for (var i = 0; i < line.Length; )
        {
            if (line[i] == ' ')
            {
                i++;
                continue;
            }
            if (line[i] == '#' && (i + 1 == line.Length || line[i + 1] == ' '))
                break;
            var startsQuoted = line[i] == '"';
            var inQuotes = false;
            word.Clear();
            for (; i < line.Length && (inQuotes || line[i] != ' '); i++)
                if (line[i] == '"')
                    inQuotes = !inQuotes;
                else if (line[i] == '\\' && i + 1 < line.Length && line[i + 1] is 'n' or '"' or '\\')
                    word.Append(line[++i] == 'n' ? '\n' : line[i]);
                else
                    word.Append(line[i]);
            if (inQuotes)
                throw new LayoutException(file, number, "a quote is not closed");
            // The first word of a line is a name, and is in quotes if it contains spaces.
            tokens.Add(new(word.ToString(), startsQuoted && tokens.Count > 0));
        }
        return tokens;
    }
}
