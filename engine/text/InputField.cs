using System.Numerics;

namespace Engine;

/// <summary>The kind of text that a field accepts: any text, a whole or decimal number, or a hidden password.</summary>
public enum TypedKind
{
    Any,

    /// <summary>Whole numbers.</summary>
    Whole,

    /// <summary>Numbers with a decimal point.</summary>
    Decimal,

    /// <summary>A password, which is shown as dots.</summary>
    Secret,
}

/// <summary>A text field with one or more lines. The text is shown by <see cref="Label"/>.</summary>
public partial class InputField : Pressable, IClick, IDrag
{
    const float BlinkSeconds = 0.53f;
    const float FarDistance = 100_000;
    const char PasswordDot = '\u2022';

    readonly TextEditor editor = new();
    readonly InputMarks marks = new() { SelectionColor = new(0.32f, 0.52f, 0.85f, 0.55f) };
    Label? label;
    Graphic? hint;
    Graphic? ring;
    string composed = "";
    int composedCaret;
    int clicks;
    bool wasJustSelected;
    float blinkStart;
    float lastClick = float.MinValue;

    [Saved]
    public string Text
    {
        get => editor.Text;
        set
        {
            value = PlainText.Unescape(value ?? "");
            if (editor.Text == value)
                return;
            var oldText = editor.Text;
            editor.Reset(value);
            composed = "";
            Show();
            if (editor.Text != oldText)
                Changed.Raise(editor.Text);
        }
    }

    /// <summary>The maximum length in UTF-16 units, or 0 for none.</summary>
    [Saved]
    public int Limit
    {
        get => editor.Limit;
        set => editor.Limit = value;
    }

    /// <summary>
    /// A custom limit. It gets the new text and the rest of the text in the field, and returns the part of the new text
    /// that fits.
    /// </summary>
    public Func<string, string, string>? CutToFit
    {
        get => editor.CutToFit;
        set => editor.CutToFit = value;
    }

    [Saved]
    public TypedKind Kind
    {
        get => editor.Kind;
        set
        {
            editor.Kind = value;
            Show();
        }
    }

    [Saved]
    public bool ManyLines
    {
        get => editor.ManyLines;
        set
        {
            editor.ManyLines = marks.ManyLines = value;
            label?.Restyle();
        }
    }

    [Saved]
    public Color SelectionColor
    {
        get => marks.SelectionColor;
        set => marks.SelectionColor = value;
    }

    [Saved]
    public Label? Label
    {
        get => label;
        set
        {
            label = value;
            if (label == null)
                return;
            label.Marks = marks;
            Show();
        }
    }

    /// <summary>The graphic that is shown while the field is empty.</summary>
    [Saved]
    public Graphic? Hint
    {
        get => hint;
        set
        {
            hint = value;
            Show();
        }
    }

    /// <summary>The graphic that is shown while the field has the focus.</summary>
    [Saved]
    public Graphic? Ring
    {
        get => ring;
        set
        {
            ring = value;
            Show();
        }
    }

    /// <summary>Raised when the text changes, by typing or by code.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Raised when the field loses the focus.</summary>
    public Signal<string> Ended { get; } = new();

    /// <summary>
    /// Raised after <see cref="Ended"/> when the player submits the text with Enter, or with Ctrl+Enter in a field with
    /// several lines.
    /// </summary>
    public Signal Submitted { get; } = new();

    /// <summary>Raised with -1 by the up key and with 1 by the down key, but only in a field with one line.</summary>
    public Signal<int> Stepped { get; } = new();

    public bool Focused => TextInput.Field == this;
    internal bool Composing => composed != "";

    /// <summary>Gives the field the focus.</summary>
    /// <param name="selectAll">Whether to select the whole text. Otherwise caret and selection are the same as
    /// before.</param>
    public void Focus(bool selectAll = true)
    {
        if (!Interactable || !Owner.Active)
            return;
        var caret = editor.Caret;
        var anchor = editor.Anchor;
        Pointers.Select(Owner);
        TakeFocus(selectAll: true);
        if (selectAll)
            return;
        editor.Select(anchor, caret);
        Show();
    }

    /// <summary>Inserts a text at the caret, as if the player had typed it.</summary>
    public void Insert(string text) => Type(text);

    public void Blur()
    {
        if (Pointers.Selected == Owner)
            Pointers.Select(null);
        else
            LoseFocus();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        wasJustSelected = Pointers.SelectedByPress;
        if (Interactable)
            TakeFocus(selectAll: !wasJustSelected);
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        LoseFocus();
    }

    protected internal override void WhenDisabled()
    {
        Blur();
        base.WhenDisabled();
    }

    /// <summary>Takes the focus.</summary>
    /// <param name="selectAll">Whether to select the text, for players who come by Tab and want to replace it. A press
    /// sets the caret instead.</param>
    void TakeFocus(bool selectAll)
    {
        TextInput.Start(this);
        if (selectAll)
            editor.Select(0, editor.Text.Length);
        Show();
    }

    void LoseFocus()
    {
        if (!Focused)
            return;
        TextInput.Stop();
        composed = "";
        Show();
        Ended.Raise(editor.Text);
    }

    // ---------- mouse

    public override void OnPointerDown(PointerData e)
    {
        const int clicksToSelectAll = 3;
        base.OnPointerDown(e);
        var selectsNumber = wasJustSelected && Kind is TypedKind.Whole or TypedKind.Decimal;
        wasJustSelected = false;
        if (!Focused || !TryGetIndex(e, out var index))
            return;
        // The tap that moves the focus to a number selects all of it, because the player wants to type another one.
        if (selectsNumber)
            clicks = clicksToSelectAll;
        else if (Time.RealNow - lastClick < Pointers.DoubleClickSeconds)
            clicks++;
        else
            clicks = 1;
        lastClick = Time.RealNow;
        if (clicks == 1)
            editor.MoveTo(index, select: false);
        else if (clicks == 2)
            editor.SelectWordAt(index);
        else
            editor.Select(0, editor.Text.Length);
        Show();
    }

    public void OnPointerClick(PointerData e) { }

    public void OnDrag(PointerData e)
    {
        if (!Focused || clicks > 1 || !TryGetIndex(e, out var index))
            return;
        editor.MoveTo(index, select: true);
        Show();
    }

    bool TryGetIndex(PointerData e, out int index)
    {
        index = 0;
        if (label == null || composed != "" || !label.Box.ScreenToLocal(e.Position, e.PressCamera, out var point))
            return false;
        index = label.Arranged.IndexAt(label.ToMeshPoint(point) - marks.ScrollOffset);
        return true;
    }

    // ---------- display

    internal Rect? CaretOnScreen
    {
        get
        {
            if (label == null)
                return null;
            var (foot, height) = label.Arranged.CaretAt(marks.Caret);
            var lower = CanvasRect.ToScreen(
                label.Box.PointToWorld(new(label.ToMeshPoint(foot + marks.ScrollOffset), 0)),
                label.Canvas?.Camera
            );
            var upper = CanvasRect.ToScreen(
                label.Box.PointToWorld(new(label.ToMeshPoint(foot + marks.ScrollOffset + new Vector2(0, height)), 0)),
                label.Canvas?.Camera
            );
            return new Rect(lower.X, lower.Y, 1, upper.Y - lower.Y);
        }
    }

    internal void Blink()
    {
        var isVisible = (Time.RealNow - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        if (isVisible == marks.CaretShows)
            return;
        marks.CaretShows = isVisible;
        label?.MarkMesh();
    }

    void Show()
    {
        if (hint != null)
            hint.Enabled = editor.Text == "" && composed == "";
        if (ring != null)
            ring.Enabled = Focused;
        if (label == null)
            return;
        var text = Kind == TypedKind.Secret ? new string(PasswordDot, editor.Text.Length) : editor.Text;
        label.Text = composed == "" ? text : text.Insert(editor.Caret, composed);
        marks.Focused = Focused;
        marks.CaretShows = true;
        blinkStart = Time.RealNow;
        marks.Caret = editor.Caret + (composed == "" ? 0 : composedCaret);
        (marks.SelectionStart, marks.SelectionEnd) =
            composed == "" ? (editor.SelectionStart, editor.SelectionEnd) : (0, 0);
        (marks.ComposedStart, marks.ComposedEnd) = (editor.Caret, editor.Caret + composed.Length);
        label.MarkMesh();
    }
}
