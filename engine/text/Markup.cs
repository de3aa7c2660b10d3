/*
 * Turns rich text into plain text plus one Mark for each character kept, so that marks[i]
 * describes character i of the result. Read scans once from left to right: tags for color, size,
 * bold and italic change the stacks and counters that hold the open formats, and each kept
 * character copies their current state. A quad tag becomes a single placeholder character with its
 * own size and width. Shaper uses the marks to split text into runs, and ShapedText uses them to
 * map positions back.
 */
using System.Globalization;

namespace Engine;

/// <summary>The format of one character in the text without tags.</summary>
struct Mark
{
    public int Source; // position of the character in the text with tags
    public Color32? Color;
    public TextFace Face;
    public float Size; // 0 for that of the label
    /// <summary>
    /// Zero for ordinary characters; Shaper recognizes a placeholder by a value above zero.
    /// </summary>
    public float PlaceholderWidth; // of a placeholder, as a factor of its size
}

/// <summary>
/// A parser that removes the tags from rich text. Unknown and broken tags, and closing tags without an opening one, are
/// treated as text. A tag that is never closed applies up to the end.
/// </summary>
static class Markup
{
    public const char Placeholder = '\uFFFC';
    const float MaxSize = 256;
    const float MaxPlaceholderWidth = 32;

    public static string Read(string text, out Mark[]? marks)
    {
        marks = null;
        if (!text.Contains('<'))
            return text;

        var plain = new System.Text.StringBuilder(text.Length);
        var markList = new List<Mark>(text.Length);
        var colors = new Stack<Color32>();
        var sizes = new Stack<float>();
        int bold = 0;
        int italic = 0;
        for (var i = 0; i < text.Length; i++)
        {
            var mark = new Mark { Source = i };
            var character = text[i];
            // Without a later ">" the result is -1, and the "<" is kept as text.
            if (character == '<' && text.IndexOf('>', i) is var end and > 0)
            {
                var tag = text.AsSpan(i + 1, end - i - 1);
                if (Apply(tag))
                {
                    i = end;
                    continue;
                }
                // If this fails, mark.Size is 0 again, so the "<" kept as text takes the
                // surrounding size below.
                if (tag.StartsWith("quad ") && ReadPlaceholder(tag, ref mark))
                {
                    character = Placeholder;
                    i = end;
                }
            }
            if (mark.Size == 0 && sizes.Count > 0)
                mark.Size = sizes.Peek();
            if (colors.Count > 0)
                mark.Color = colors.Peek();
            mark.Face = (bold > 0 ? TextFace.Bold : 0) | (italic > 0 ? TextFace.Italic : 0);
            plain.Append(character);
            markList.Add(mark);
        }
        // Equal lengths mean that no tag was removed, as in "1 < 2", so marks stays null and
        // callers can use positions unchanged.
        if (plain.Length == text.Length && !text.Contains("<quad "))
            return text;
        marks = [.. markList];
        return plain.ToString();

        bool Apply(ReadOnlySpan<char> tag)
        {
            const string colorKey = "color=";
            const string sizeKey = "size=";
            // Push runs only after the value is read, so a broken tag leaves the stack alone and
            // stays visible as text.
            if (tag.StartsWith(colorKey))
                return ReadColor(tag[colorKey.Length..], out var color) && Push(colors, color);
            if (tag.StartsWith(sizeKey))
                return ReadNumber(tag[sizeKey.Length..], MaxSize, out var size) && size >= 1 && Push(sizes, size);
            switch (tag)
            {
                case "/color":
                    return colors.TryPop(out _);
                case "/size":
                    return sizes.TryPop(out _);
                case "b":
                    // A count rather than a flag, so in "<b><b>x</b>y" the y is still bold.
                    bold++;
                    return true;
                case "i":
                    italic++;
                    return true;
                case "/b":
                    return Close(ref bold);
                case "/i":
                    return Close(ref italic);
                default:
                    return false;
            }
        }
    }

    /// <summary>Counts one open tag less. Returns false if none is open.</summary>
    static bool Close(ref int openTags)
    {
        if (openTags == 0)
            return false;
        openTags--;
        return true;
    }

    static bool Push<T>(Stack<T> stack, T value)
    {
        stack.Push(value);
        return true;
    }

    static bool ReadPlaceholder(ReadOnlySpan<char> tag, ref Mark mark)
    {
        // The space in the key keeps it from matching the end of a longer attribute name.
        var size = FindValue(tag, " size=");
        var width = FindValue(tag, " width=");
        if (!ReadNumber(size.TrimEnd('%'), MaxSize, out mark.Size) || mark.Size <= 0)
            return false;
        if (!ReadNumber(width.TrimEnd('%'), MaxPlaceholderWidth, out mark.PlaceholderWidth))
            mark.PlaceholderWidth = 1;
        return true;
    }

    static ReadOnlySpan<char> FindValue(ReadOnlySpan<char> tag, string key)
    {
        var start = tag.IndexOf(key);
        if (start < 0)
            return [];
        var value = tag[(start + key.Length)..];
        // The slash ends a value too, so "width=1.5/>" gives 1.5.
        var end = value.IndexOfAny(' ', '/');
        return end < 0 ? value : value[..end];
    }

    static bool ReadNumber(ReadOnlySpan<char> text, float max, out float number)
    {
        // Signs, spaces and exponents are refused, and the decimal separator is a point in every
        // locale. Failure leaves 0, while a number above the maximum is lowered to it.
        var isNumber = float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);
        number = Math.Min(number, max);
        return isNumber;
    }

    static bool ReadColor(ReadOnlySpan<char> text, out Color32 color)
    {
        const int opaqueLength = 7; // #RRGGBB
        const int fullLength = 9; // #RRGGBBAA
        color = default;
        if (text.Length is not (opaqueLength or fullLength) || text[0] != '#')
            return false;
        if (!uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Adds full alpha as the lowest byte: #FF8000 becomes 0xFF8000FF, which is split into 255,
        // 128, 0 and 255.
        if (text.Length == opaqueLength)
            value = value << 8 | 0xFF;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }
}
