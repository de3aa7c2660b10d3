using System.Globalization;

namespace Engine;

/// <summary>The text of an input field with its caret, selection and undo steps. It knows nothing of drawing.</summary>
sealed class TextEditor
{
    const int UndoSteps = 100;

    /// <summary>An undo step: the text with its caret and selection.</summary>
    readonly record struct State(string Text, int Caret, int Anchor);

    readonly List<State> undo = [];
    readonly List<State> redo = [];
    bool isTyping; // letters typed one after another are undone together

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The end of the selection that is opposite to the caret.</summary>
    public int Anchor { get; private set; }

    /// <summary>The maximum length in UTF-16 units, or 0 for none.</summary>
    public int Limit;

    /// <summary>
    /// A custom limit. It gets a new text and the rest of the field's text, and returns the part of the new text that
    /// fits.
    /// </summary>
    public Func<string, string, string>? CutToFit;

    public bool ManyLines;
    public TypedKind Kind;

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>Sets the text by code. Earlier steps can't be undone afterwards.</summary>
    public void Reset(string text)
    {
        Text = RemoveUnreadable(text);
        if (Limit > 0)
            Text = Truncate(Text, Limit);
        if (CutToFit is not null)
            Text = CutToFit(Text, "");
        undo.Clear();
        redo.Clear();
        isTyping = false;
        Caret = Anchor = Text.Length;
    }

    /// <summary>
    /// Replaces the selection by the part of a text that fits and that the kind of field allows. Returns false if
    /// nothing is left of it.
    /// </summary>
    public bool Insert(string typed)
    {
        typed = FilterTyped(RemoveUnreadable(typed));
        if (Limit > 0)
            typed = Truncate(typed, Math.Max(0, Limit - Text.Length + Selected.Length));
        if (CutToFit is not null)
            typed = CutToFit(typed, Text.Remove(SelectionStart, SelectionEnd - SelectionStart));
        if (typed == "")
            return false;
        var isPartOfWord = typed.Length == 1 && !char.IsWhiteSpace(typed[0]);
        Replace(SelectionStart, SelectionEnd, typed, isPartOfWord);
        return true;
    }

    public void Delete(bool forward, bool byWord)
    {
        if (Caret == Anchor)
            Anchor = forward ? Next(Caret, byWord) : Previous(Caret, byWord);
        if (Caret != Anchor)
            Replace(SelectionStart, SelectionEnd, newText: "", continuesWord: false);
    }

    public void MoveTo(int index, bool select)
    {
        isTyping = false;
        Caret = Math.Clamp(index, 0, Text.Length);
        if (Caret < Text.Length && char.IsLowSurrogate(Text[Caret]))
            Caret--;
        if (!select)
            Anchor = Caret;
    }

    public void Step(bool forward, bool byWord, bool select)
    {
        if (Caret != Anchor && !select && !byWord)
            MoveTo(forward ? SelectionEnd : SelectionStart, select: false);
        else
            MoveTo(forward ? Next(Caret, byWord) : Previous(Caret, byWord), select);
    }

    public void Select(int from, int to)
    {
        MoveTo(from, select: false);
        MoveTo(to, select: true);
    }

    public void SelectWordAt(int index)
    {
        index = Math.Clamp(index, 0, Text.Length);
        var from = index;
        var to = index;
        while (from > 0 && IsWord(Text[from - 1]))
            from--;
        while (to < Text.Length && IsWord(Text[to]))
            to++;
        Select(from, to);
    }

    public void Undo() => Swap(undo, redo);

    public void Redo() => Swap(redo, undo);

    void Swap(List<State> source, List<State> target)
    {
        if (source.Count == 0)
            return;
        target.Add(new State(Text, Caret, Anchor));
        (Text, Caret, Anchor) = source[^1];
        source.RemoveAt(source.Count - 1);
        isTyping = false;
    }

    void Replace(int from, int to, string newText, bool continuesWord)
    {
        if (!(isTyping && continuesWord && from == to))
        {
            undo.Add(new State(Text, Caret, Anchor));
            if (undo.Count > UndoSteps)
                undo.RemoveAt(0);
        }
        redo.Clear();
        isTyping = continuesWord;
        Text = string.Concat(Text.AsSpan(0, from), newText, Text.AsSpan(to));
        Caret = Anchor = from + newText.Length;
    }

    int Next(int from, bool byWord)
    {
        if (from >= Text.Length)
            return Text.Length;
        if (!byWord)
            return from + StringInfo.GetNextTextElementLength(Text, from);
        while (from < Text.Length && IsWord(Text[from]))
            from++;
        while (from < Text.Length && !IsWord(Text[from]))
            from++;
        return from;
    }

    int Previous(int from, bool byWord)
    {
        if (!byWord)
            return PreviousLetter(from);
        while (from > 0 && !IsWord(Text[from - 1]))
            from--;
        while (from > 0 && IsWord(Text[from - 1]))
            from--;
        return from;
    }

    /// <summary>
    /// Returns where the letter before a position begins. A letter can consist of several UTF-16 units, and its end can
    /// only be found from its start.
    /// </summary>
    int PreviousLetter(int from)
    {
        // Letters are hardly ever longer than this, so begin the search this far back.
        const int maxLetterLength = 64;
        var index = Math.Max(0, from - maxLetterLength);
        if (index > 0 && char.IsLowSurrogate(Text[index]))
            index--;
        var previous = index;
        while (index < from)
        {
            previous = index;
            index += StringInfo.GetNextTextElementLength(Text, index);
        }
        return previous;
    }

    static bool IsWord(char c) =>
        char.IsLetterOrDigit(c)
        || char.IsSurrogate(c)
        || c == '_'
        || char.GetUnicodeCategory(c) == UnicodeCategory.NonSpacingMark;

    string RemoveUnreadable(string text)
    {
        text = text.Replace("\r\n", "\n").Replace('\r', '\n');
        return string.Concat(text.Where(c => c == '\n' ? ManyLines : !char.IsControl(c)));
    }

    string FilterTyped(string typed)
    {
        typed = string.Concat(typed.Select(Digits.ToAscii));
        if (Kind is TypedKind.Any or TypedKind.Secret)
            return typed;
        var accepted = "";
        var before = Text[..SelectionStart];
        var after = Text[SelectionEnd..];
        foreach (var letter in typed)
        {
            // Accept the digits of other scripts too, such as full-width ones.
            var c = char.IsDigit(letter) ? (char)('0' + (int)char.GetNumericValue(letter)) : letter;
            var isSign = c == '-' && before + accepted == "" && !after.StartsWith('-');
            var isPoint = c == '.' && Kind == TypedKind.Decimal && !(before + accepted + after).Contains('.');
            if (char.IsAsciiDigit(c) && !(before + accepted == "" && after.StartsWith('-')) || isSign || isPoint)
                accepted += c;
        }
        return accepted;
    }

    /// <summary>Shortens a text if it is too long. A character of two units is not cut in half.</summary>
    static string Truncate(string text, int maxLength)
    {
        if (text.Length <= maxLength)
            return text;
        return text[..(maxLength > 0 && char.IsLowSurrogate(text[maxLength]) ? maxLength - 1 : maxLength)];
    }
}
