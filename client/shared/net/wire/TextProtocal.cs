using System.Globalization;
using System.Text;

namespace SysUtils;

/// <summary>
/// Values as one line of plain text, separated by spaces. Numbers are written as they are. Texts start with "$" (UTF-8)
/// or "#" (UTF-16) and have their special characters escaped. Bytes start with "*" and are written in Base64.
/// </summary>
public static class TextProtocal
{
    const int IntDigits = 9;

    /// <summary>Writes a list as text. Returns false if it contains a value that can't be written as text.</summary>
    public static bool EncodeMessage(VarStore msg, out string text)
    {
        var line = new StringBuilder();
        var complete = true;
        for (var i = 0; i < msg.GetCount() && complete; i++)
        {
            if (i > 0)
                line.Append(' ');
            complete = AppendValue(msg, i, line);
        }
        text = line.ToString();
        return complete;
    }

    static bool AppendValue(VarStore msg, int index, StringBuilder line)
    {
        switch (msg.GetVarType(index))
        {
            case VarType.VT_INT:
                line.Append(CultureInfo.InvariantCulture, $"{msg.GetInt(index)}");
                return true;
            case VarType.VT_INT64:
                line.Append(CultureInfo.InvariantCulture, $"{msg.GetInt64(index)}");
                return true;
            case VarType.VT_FLOAT:
                line.Append(CultureInfo.InvariantCulture, $"{msg.GetFloat(index):G7}");
                return true;
            case VarType.VT_DOUBLE:
                line.Append(CultureInfo.InvariantCulture, $"{msg.GetDouble(index):G15}");
                return true;
            case VarType.VT_BYTES:
                line.Append('*').Append(Convert.ToBase64String(msg.GetBytes(index)));
                return true;
            case VarType.VT_STRING:
                line.Append('$');
                foreach (var unit in Encoding.UTF8.GetBytes(PlainText.Unescape(msg.GetString(index))))
                    Escape(unit, line);
                return true;
            case VarType.VT_WIDESTR:
                line.Append('#');
                foreach (var unit in PlainText.Unescape(msg.GetWideStr(index)))
                    Escape(unit, line);
                return true;
            default:
                return false;
        }
    }

    static void Escape(int unit, StringBuilder line)
    {
        if (unit == '\\')
            line.Append(@"\\");
        else if (NeedsNoEscape(unit))
            line.Append((char)unit);
        else if (unit <= 0xFF)
            line.Append(CultureInfo.InvariantCulture, $"\\x{unit:X2}");
        else
            line.Append(CultureInfo.InvariantCulture, $"\\u{unit:X4}");
    }

    static bool NeedsNoEscape(int unit) => unit is > ' ' and <= '~' and not '%';

    /// <summary>
    /// Reads a list from text. Returns false at the first invalid word. The values before it are in the list.
    /// </summary>
    public static bool DeocdeMessage(string text, out VarStore store)
    {
        store = VarStore.CreateVarStore();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (!AddValue(word, store))
                return false;
        return true;
    }

    /// <summary>Reads one value and adds it to the list. Returns false if it is invalid.</summary>
    static bool AddValue(string word, VarStore store)
    {
        switch (word[0])
        {
            case >= '0' and <= '9' or '-' or '.':
                return AddNumber(word, store);
            case '*':
                var bytes = new byte[word.Length];
                if (!Convert.TryFromBase64String(word[1..], bytes, out var size))
                    return false;
                store.AddBytes(bytes[..size], bDump: false, start: 0, count: 0);
                return true;
            case '#':
                var wideCharacters = Unescape(word.AsSpan(1), isWide: true);
                if (wideCharacters != null)
                    store.AddString(PlainText.Escape(string.Concat(wideCharacters.Select(unit => (char)unit))));
                return wideCharacters != null;
            default:
                var utf8Bytes = Unescape(word.AsSpan(word[0] == '$' ? 1 : 0), isWide: false);
                if (utf8Bytes != null)
                    store.AddString(
                        PlainText.Escape(Encoding.UTF8.GetString([.. utf8Bytes.Select(unit => (byte)unit)]))
                    );
                return utf8Bytes != null;
        }
    }

    static bool AddNumber(string word, VarStore store)
    {
        var culture = CultureInfo.InvariantCulture;
        if (word.Contains('.'))
        {
            if (!double.TryParse(word, NumberStyles.Float, culture, out var decimalNumber))
                return false;
            store.AddDouble(decimalNumber);
        }
        else if (word.Length > IntDigits)
        {
            if (!long.TryParse(word, NumberStyles.AllowLeadingSign, culture, out var longNumber))
                return false;
            store.AddInt64(longNumber);
        }
        else
        {
            if (!int.TryParse(word, NumberStyles.AllowLeadingSign, culture, out var intNumber))
                return false;
            store.AddInt(intNumber);
        }
        return true;
    }

    /// <summary>Returns the characters or bytes of a text, or null if it is invalid.</summary>
    static List<int>? Unescape(ReadOnlySpan<char> text, bool isWide)
    {
        var units = new List<int>(text.Length);
        while (!text.IsEmpty)
        {
            var length = ReadUnit(text, isWide, out var unit);
            if (length == 0)
                return null;
            units.Add(unit);
            text = text[length..];
        }
        return units;
    }

    /// <summary>
    /// Reads the first character or escape sequence of a text. Returns its length, or 0 if it is invalid.
    /// </summary>
    static int ReadUnit(ReadOnlySpan<char> text, bool isWide, out int unit)
    {
        unit = text[0];
        if (unit != '\\')
            return NeedsNoEscape(unit) ? 1 : 0;
        if (text is [_, '\\', ..])
            return 2;
        var digits = text switch
        {
            [_, 'x', ..] => 2,
            [_, 'u', ..] when isWide => 4,
            _ => 0,
        };
        var length = digits + 2;
        var isValid =
            digits > 0
            && text.Length >= length
            && int.TryParse(text[2..length], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out unit);
        return isValid ? length : 0;
    }
}
