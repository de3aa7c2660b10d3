namespace VexaEngine.UI.Extends;

/// <summary>An input field that shows emoji as pictures and can limit the length of its text.</summary>
public sealed class CInputField : InputField
{
    int mostWidth;
    CText? lengthLabel;

    /// <summary>
    /// The text as it is sent to the server. Emoji, which the field shows as pictures, are codes in it.
    /// </summary>
    public string Written
    {
        get => EmojiLetters.ToCodes(Text);
        set => Text = EmojiLetters.ToLetters(value);
    }

    /// <summary>Inserts an emoji or any other text for the player, who can continue writing after it.</summary>
    public void Write(string written)
    {
        Insert(EmojiLetters.ToLetters(written));
        Focus(selectAll: false);
    }

    /// <summary>
    /// The maximum length in letters, where an ideograph counts as two; 0 means no limit. Text that doesn't fit is not
    /// accepted, and the existing text stays. The field shows the limit in its hint, unless that has another text, and
    /// at its edge while the player writes.
    /// </summary>
    public int MostWidth
    {
        get => mostWidth;
        set
        {
            if (Fit is null)
                Changed.Add(_ => ShowLength());
            mostWidth = value;
            Fit = CutToWidth;
            Text = CutToWidth(Text, "");
            if (Hint is Label { Text: "" } hint)
                hint.Text = API.Text.GetUIString("UI_NameLength", value);
            lengthLabel ??= Transform.Find("Room/Text")?.Owner.Get<CText>();
            ShowLength();
        }
    }

    /// <summary>Sent when the player starts writing in the field.</summary>
    public Signal Chosen { get; } = new();

    public override void OnSelect()
    {
        base.OnSelect();
        Chosen.Raise();
        ShowLength();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        ShowLength();
    }

    void ShowLength()
    {
        if (lengthLabel?.Transform.Parent is not { } edge)
            return;
        edge.Owner.SetActive(Focused && mostWidth > 0);
        var width = PlayerNames.Width(Text);
        var length = $"{width}/{mostWidth}";
        lengthLabel.text = width < mostWidth ? length : API.Text.GetUIString("StaticsFontColorYellow", length);
    }

    string CutToWidth(string written, string rest) =>
        mostWidth == 0 ? written : PlayerNames.Cut(written, mostWidth - PlayerNames.Width(rest));
}

/// <summary>The component that clips everything below its object to its rectangle.</summary>
public sealed class RectMaskCustome : ClipRect
{
    // ---------- not in use

    public void Recaculate() => Refresh();
}
