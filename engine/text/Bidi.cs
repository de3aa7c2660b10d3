using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// The direction of each character in a paragraph, by Unicode Annex 9. Even levels run to the right, odd ones to the
/// left. Of the explicit marks, only the plain left-to-right and right-to-left ones are supported. One at the start
/// sets the direction of the paragraph.
/// </summary>
static class Bidi
{
    /// <summary>How a character influences the direction of the text.</summary>
    enum Kind : byte
    {
        /// <summary>Letters that run to the right, such as Latin ones.</summary>
        Left,

        /// <summary>Letters that run to the left, but aren't Arabic, such as Hebrew ones.</summary>
        Right,

        /// <summary>Arabic letters, which run to the left.</summary>
        Arabic,

        /// <summary>Digits, which run to the right.</summary>
        Number,

        /// <summary>Arabic digits, and others in Arabic text.</summary>
        ArabicNumber,

        /// <summary>A plus or minus sign.</summary>
        Sign,

        /// <summary>A sign that belongs to the number beside it, such as a percent sign.</summary>
        Unit,

        /// <summary>A mark that can be inside a number, such as a comma.</summary>
        Separator,

        /// <summary>A mark that belongs to the character before it.</summary>
        Joined,

        /// <summary>A character that takes the direction of its surroundings, such as a space.</summary>
        Neutral,
    }

    const string Opening = "([{\u3008\u300A\u300C\u300E\u3010\uFF08";
    const string Closing = ")]}\u3009\u300B\u300D\u300F\u3011\uFF09";

    const byte LeftToRightLevel = 0;
    const byte RightToLeftLevel = 1;

    /// <summary>The level of numbers and foreign words in text that runs to the left.</summary>
    const byte NestedLeftToRightLevel = 2;

    const char LeftToRightMark = '\u200E';
    const char RightToLeftMark = '\u200F';

    /// <summary>
    /// Marks a player's text to run in the direction of its first letter in every window. The game's own texts run in
    /// the direction of the window, because they can begin with a foreign name.
    /// </summary>
    public static string WithOwnDirection(string paragraph)
    {
        if (!HasRightToLeft(paragraph))
            return paragraph;
        foreach (var letter in paragraph.EnumerateRunes())
            if (KindOf(letter.Value) is var kind and (Kind.Left or Kind.Right or Kind.Arabic))
                return (kind == Kind.Left ? LeftToRightMark : RightToLeftMark) + paragraph;
        return paragraph;
    }

    /// <summary>
    /// Sets the levels and returns whether the paragraph as a whole runs to the left. The levels are not written if all
    /// of it runs to the right.
    /// </summary>
    /// <param name="typed">Whether a player is typing the text. It then runs in the direction of its first
    /// letter.</param>
    public static bool SetLevels(ReadOnlySpan<char> paragraph, Span<byte> levels, bool typed = false)
    {
        if (!HasRightToLeft(paragraph))
        {
            if (!Canvases.IsRightToLeft || !HasOnlySigns(paragraph))
                return false;
            levels.Fill(RightToLeftLevel);
            return true;
        }

        var kinds = paragraph.Length <= 1024 ? stackalloc Kind[paragraph.Length] : new Kind[paragraph.Length];
        for (var i = 0; i < paragraph.Length; )
        {
            Rune.DecodeFromUtf16(paragraph[i..], out var rune, out var length);
            kinds.Slice(i, length).Fill(KindOf(rune.Value));
            i += length;
        }
        int first;
        if (typed || paragraph[0] is LeftToRightMark or RightToLeftMark)
            first = kinds.IndexOfAny(Kind.Left, Kind.Right, Kind.Arabic);
        else
            first = Canvases.IsRightToLeft ? kinds.IndexOfAny(Kind.Right, Kind.Arabic) : kinds.IndexOf(Kind.Left);
        var isRightToLeft = first >= 0 ? kinds[first] != Kind.Left : kinds.ContainsAny(Kind.Right, Kind.Arabic);
        var paragraphDirection = isRightToLeft ? Kind.Right : Kind.Left;
        JoinAmounts(paragraph, kinds);
        ResolveNumbers(kinds, paragraphDirection);
        ResolveBrackets(paragraph, kinds, paragraphDirection);
        ResolveNeutrals(kinds, paragraphDirection);
        for (var i = 0; i < kinds.Length; i++)
            levels[i] = GetLevel(kinds[i], isRightToLeft);
        return paragraphDirection == Kind.Right;
    }

    static byte GetLevel(Kind kind, bool isParagraphRightToLeft)
    {
        if (kind == Kind.Right)
            return RightToLeftLevel;
        return kind == Kind.Left && !isParagraphRightToLeft ? LeftToRightLevel : NestedLeftToRightLevel;
    }

    static bool HasRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (var c in text)
            if (
                c >= 0x590
                && (IsRightToLeft(c) || c is '\uD802' or '\uD803' or '\uD83A' or '\uD83B' || c == RightToLeftMark)
            )
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether the text has only signs, such as a single arrow, which must point in the direction of the
    /// window.
    /// </summary>
    static bool HasOnlySigns(ReadOnlySpan<char> text)
    {
        foreach (var c in text)
            if (!char.IsPunctuation(c) && !char.IsSymbol(c))
                return false;
        return text.Length > 0;
    }

    /// <summary>
    /// Returns whether a character belongs to Hebrew, Arabic or another script that runs to the left.
    /// </summary>
    static bool IsRightToLeft(int c) =>
        c
            is >= 0x590
                and <= 0x8FF
                or >= 0xFB1D
                and <= 0xFDFF
                or >= 0xFE70
                and <= 0xFEFC
                or >= 0x10800
                and <= 0x10FFF
                or >= 0x1E800
                and <= 0x1EFFF;

    static Kind KindOf(int c)
    {
        switch (c)
        {
            case >= '0' and <= '9' or >= 0x6F0 and <= 0x6F9:
                return Kind.Number;
            case >= 0x660 and <= 0x669 or 0x66B or 0x66C:
                return Kind.ArabicNumber;
            case '+' or '-' or 0x2212:
                return Kind.Sign;
            case '#' or '$' or '%' or 0xB0 or 0x66A or 0x2030 or >= 0x20A0 and <= 0x20CF:
                return Kind.Unit;
            case ',' or '.' or '/' or ':' or 0xA0 or 0x60C:
                return Kind.Separator;
            case LeftToRightMark:
                return Kind.Left;
            case RightToLeftMark:
                return Kind.Right;
        }
        return CharUnicodeInfo.GetUnicodeCategory(c) switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format => Kind.Joined,
            <= UnicodeCategory.OtherLetter
            or UnicodeCategory.SpacingCombiningMark
            or UnicodeCategory.LetterNumber
            or UnicodeCategory.DecimalDigitNumber => !IsRightToLeft(c) ? Kind.Left
            : c is < 0x600 or >= 0xFB1D and < 0xFB50 ? Kind.Right
            : Kind.Arabic,
            _ => Kind.Neutral,
        };
    }

    /// <summary>
    /// Makes amounts such as "5K / 12" and "+5%" run to the right like "5/12", whatever text is around them.
    /// </summary>
    static void JoinAmounts(ReadOnlySpan<char> text, Span<Kind> kinds)
    {
        const string fractionBar = " / ";
        for (var i = 1; i < text.Length; i++)
        {
            if (kinds[i - 1] != Kind.Number)
                continue;
            if (text[i] is '%' or '\u066A' || Digits.IsAmountSuffix(text, i))
                kinds[i] = Kind.Number;
            else if (
                text[i..].StartsWith(fractionBar)
                && i + fractionBar.Length < text.Length
                && kinds[i + fractionBar.Length] == Kind.Number
            )
                kinds.Slice(i, fractionBar.Length).Fill(Kind.Number);
        }
    }

    /// <summary>
    /// Joins numbers with the signs next to them, and sets their direction by the letters before them.
    /// </summary>
    static void ResolveNumbers(Span<Kind> kinds, Kind paragraphDirection)
    {
        var previous = paragraphDirection;
        var lastLetter = paragraphDirection;
        foreach (ref var kind in kinds)
        {
            if (kind == Kind.Joined)
                kind = previous;
            if (kind is Kind.Left or Kind.Right or Kind.Arabic)
                lastLetter = kind;
            else if (kind == Kind.Number && lastLetter == Kind.Arabic)
                kind = Kind.ArabicNumber;
            previous = kind;
        }
        // A mark between two numbers joins them, as in "1,000".
        for (var i = 1; i < kinds.Length - 1; i++)
        {
            var number = kinds[i - 1];
            if (number != kinds[i + 1])
                continue;
            if (kinds[i] == Kind.Separator && number is Kind.Number or Kind.ArabicNumber)
                kinds[i] = number;
            if (kinds[i] == Kind.Sign && number == Kind.Number)
                kinds[i] = number;
        }
        // Keep the sign before its number, as in "+5", whatever letters come before it.
        for (var i = 0; i < kinds.Length - 1; i++)
            if (kinds[i] == Kind.Sign && kinds[i + 1] is Kind.Number or Kind.ArabicNumber)
                kinds[i] = kinds[i + 1];
        // Units belong to the number beside them, as in "$5" and "5%".
        for (var i = 0; i < kinds.Length; i++)
        {
            var end = i;
            while (end < kinds.Length && kinds[end] == Kind.Unit)
                end++;
            if (end == i)
                continue;
            var isBesideNumber =
                i > 0 && kinds[i - 1] == Kind.Number || end < kinds.Length && kinds[end] == Kind.Number;
            kinds[i..end].Fill(isBesideNumber ? Kind.Number : Kind.Neutral);
        }
        // From here on only the direction matters, so leave out the other differences.
        lastLetter = paragraphDirection;
        foreach (ref var kind in kinds)
        {
            if (kind == Kind.Arabic)
                kind = Kind.Right;
            if (kind is Kind.Sign or Kind.Separator)
                kind = Kind.Neutral;
            if (kind is Kind.Left or Kind.Right)
                lastLetter = kind;
            else if (kind == Kind.Number && lastLetter == Kind.Left)
                kind = Kind.Left;
        }
    }

    /// <summary>
    /// Gives both brackets of a pair the same direction, which is usually that of the text between them. Otherwise one
    /// could end up on the wrong side.
    /// </summary>
    static void ResolveBrackets(ReadOnlySpan<char> text, Span<Kind> kinds, Kind paragraphDirection)
    {
        Span<int> openBrackets = stackalloc int[16];
        var depth = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (kinds[i] != Kind.Neutral)
                continue;
            if (Opening.Contains(text[i]) && depth < openBrackets.Length)
                openBrackets[depth++] = i;
            var pair = Closing.IndexOf(text[i]);
            if (pair < 0)
                continue;
            var opening = depth - 1;
            while (opening >= 0 && text[openBrackets[opening]] != Opening[pair])
                opening--;
            if (opening < 0)
                continue;
            depth = opening;
            var direction = GetContentDirection(kinds[(openBrackets[opening] + 1)..i], paragraphDirection);
            if (direction != Kind.Neutral && direction != paragraphDirection)
            {
                var previous = openBrackets[opening] - 1;
                while (previous >= 0 && kinds[previous] == Kind.Neutral)
                    previous--;
                if ((previous < 0 ? paragraphDirection : DirectionOf(kinds[previous])) != direction)
                    direction = paragraphDirection;
            }
            kinds[openBrackets[opening]] = kinds[i] = direction;
        }
    }

    static Kind GetContentDirection(ReadOnlySpan<Kind> kinds, Kind paragraphDirection)
    {
        var direction = Kind.Neutral;
        foreach (var kind in kinds)
        {
            if (kind == Kind.Neutral)
                continue;
            direction = DirectionOf(kind);
            if (direction == paragraphDirection)
                break;
        }
        return direction;
    }

    /// <summary>
    /// Gives neutral characters the direction of the letters on both sides if it is the same, otherwise that of the
    /// paragraph.
    /// </summary>
    static void ResolveNeutrals(Span<Kind> kinds, Kind paragraphDirection)
    {
        for (var i = 0; i < kinds.Length; i++)
        {
            var end = i;
            while (end < kinds.Length && kinds[end] == Kind.Neutral)
                end++;
            if (end == i)
                continue;
            var before = i == 0 ? paragraphDirection : DirectionOf(kinds[i - 1]);
            var after = end == kinds.Length ? paragraphDirection : DirectionOf(kinds[end]);
            kinds[i..end].Fill(before == after ? before : paragraphDirection);
        }
    }

    static Kind DirectionOf(Kind kind) => kind == Kind.Left ? Kind.Left : Kind.Right;
}
