using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// A reader for layout files. Each line is an object, and children are indented by two more spaces. README.md in the
/// layouts folder describes the format. This class knows neither widgets nor drawing, so that tools can use it to check
/// layouts.
/// </summary>
public static class LayoutReader
{
    /// <summary>
    /// The largest number of objects that a file can create, including those of its styles. Styles that use other
    /// styles multiply them, so a few lines of a patch could otherwise fill the memory.
    /// </summary>
    const int MaxObjects = 10_000;

    /// <summary>
    /// The largest number of objects inside each other. The game would crash without a message if there were thousands,
    /// because each one needs a part of the stack.
    /// </summary>
    const int MaxDepth = 100;

    static readonly string[] anchorWords = ["tl", "t", "tr", "l", "c", "r", "bl", "b", "br"];
    static readonly string[] flagWords = ["hide", "notouch", "whole"];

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
        var openNodes = new List<(int Indent, int Depth, LayoutNode Node)>();
        var objects = 0;
        var lineNumber = 0;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            lineNumber++;
            var words = line.TrimStart(' ');
            if (words.Length == 0 || words[0] == '#')
                continue;
            if (words[0] == '\t')
                throw new LayoutException(file, lineNumber, "indent with blanks, not with tabs");
            var indent = line.Length - words.Length;
            var tokens = Split(words, file, lineNumber);

            while (openNodes.Count > 0 && openNodes[^1].Indent >= indent)
                openNodes.RemoveAt(openNodes.Count - 1);
            if (openNodes.Count == 0)
            {
                if (indent > 0)
                    throw new LayoutException(file, lineNumber, "indented, but nothing stands above it");
                var topNode = ReadTop(tokens, file, lineNumber, theme);
                if (topNode == null)
                    continue;
                if (topNode["root"] != null)
                {
                    if (root != null)
                        throw topNode.Fault($"a second root beside '{root.Name}'");
                    root = topNode;
                }
                openNodes.Add((indent, Depth: 1, topNode));
            }
            else
            {
                var (_, depth, node) = openNodes[^1];
                foreach (var name in tokens[0].Text.Split('/'))
                {
                    node = GetOrAddChild(node, name, file, lineNumber);
                    depth++;
                }
                ReadWords(node, tokens, firstToken: 1, theme);
                openNodes.Add((indent, depth, node));
            }
            var (_, depthOfLine, nodeOfLine) = openNodes[^1];
            objects += nodeOfLine.CountObjects(MaxDepth - depthOfLine);
            if (objects > MaxObjects)
                throw nodeOfLine.Fault($"more than {MaxObjects} objects in a file");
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
                ReadWords(node, tokens, firstToken: 2, theme);
                theme.Add(node);
                return node;
            case "panel" or "cell" or "item":
                ReadWords(node, tokens, firstToken: 2, theme);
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

    /// <summary>Reads what follows the name of an object: its place, size, styles, values and components.</summary>
    static void ReadWords(LayoutNode node, List<Token> tokens, int firstToken, LayoutTheme theme)
    {
        // Apply styles immediately, so that "Child=" finds the children that they add. The line's own words are applied
        // last and override them.
        var ownWords = new LayoutNode { File = node.File, Line = node.Line };
        LayoutNode? extra = null;
        foreach (var token in tokens.Skip(firstToken))
        {
            var word = token.Text;
            if (token.Quoted)
                ownWords["text"] = word;
            else if (word[0] == '@')
                ownWords["key"] = word[1..];
            // Reject a second component of the same type, because it would replace the first.
            else if (word[0] == '+' && ownWords.Extras.Exists(e => e.Name == word[1..]))
                throw node.Fault($"'{word}' stands here twice");
            else if (word[0] == '+')
                ownWords.Extras.Add(
                    extra = new()
                    {
                        Name = word[1..],
                        File = node.File,
                        Line = node.Line,
                    }
                );
            else if (word.IndexOf('=') is > 0 and var equalsSign)
                ReadValue(node, extra ?? ownWords, word[..equalsSign], word[(equalsSign + 1)..]);
            else if (word == "fill")
            {
                ownWords.Place("c");
                ownWords.SetWidth(width: null);
                ownWords.SetHeight(height: null);
            }
            else if (anchorWords.Contains(word))
                ownWords.Place(word);
            else if (char.IsAsciiDigit(word[0]) || word[0] is '*' or '-')
                ReadPositionOrSize(ownWords, word);
            else if (flagWords.Contains(word))
                ownWords[word] = "1";
            else if (theme.Style(word) is { } style)
                node.Apply(style);
            else
                throw node.Fault($"no style '{word}'");
        }
        node.ApplyLine(ownWords);
    }

    /// <summary>
    /// Reads a value. "key=value" belongs to the object. "Child=text", "Child=@Key" and "Child.key=value" change a
    /// child that a style added.
    /// </summary>
    static void ReadValue(LayoutNode node, LayoutNode ownWords, string key, string value)
    {
        var dot = key.LastIndexOf('.');
        if (dot < 0 && !char.IsAsciiLetterUpper(key[0]))
        {
            ownWords[key] = value;
            return;
        }
        var child = node.Find(dot < 0 ? key : key[..dot])
            ?? throw node.Fault($"no child '{(dot < 0 ? key : key[..dot])}' to set");
        var childWords = new LayoutNode { File = node.File, Line = node.Line };
        if (dot >= 0)
            childWords[key[(dot + 1)..]] = value;
        else if (value.StartsWith('@'))
            childWords["key"] = value[1..];
        else
            childWords["text"] = value;
        child.ApplyLine(childWords);
    }

    /// <summary>
    /// Reads a position such as "24,16", or a size such as "200x48". A star in a size stretches. "24,16,24,60" adds the
    /// insets on the far sides.
    /// </summary>
    static void ReadPositionOrSize(LayoutNode node, string word)
    {
        var parts = word.Split('x');
        if (parts.Length == 2)
        {
            node.SetWidth(parts[0] == "*" ? null : Number(parts[0]));
            node.SetHeight(parts[1] == "*" ? null : Number(parts[1]));
            return;
        }
        parts = word.Split(',');
        if (parts.Length is not (2 or 4))
            throw node.Fault($"'{word}' is neither a place (24,16) nor a size (200x48)");
        var offset = new Vector2(Number(parts[0]), Number(parts[1]));
        node.Place(offset, parts.Length == 2 ? offset : new(Number(parts[2]), Number(parts[3])));

        float Number(string text) =>
            float.TryParse(text, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw node.Fault($"'{word}' holds no number '{text}'");
    }

    /// <summary>A word of a line, and whether it was in quotation marks.</summary>
    readonly record struct Token(string Text, bool Quoted);

    static List<Token> Split(ReadOnlySpan<char> line, string file, int lineNumber)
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
                throw new LayoutException(file, lineNumber, "a quote is not closed");
            // The first word of a line is a name, and is in quotes if it contains spaces.
            tokens.Add(new(word.ToString(), startsQuoted && tokens.Count > 0));
        }
        return tokens;
    }
}
