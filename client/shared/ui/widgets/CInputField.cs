namespace VexaEngine.UI.Extends;

public sealed class CInputField : InputField
{
    const string RoomName = "Room";

    int mostWidth;
    CText? room;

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
            room ??= Transform.Find(RoomName + "/Text")?.Owner.Get<CText>();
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
        if (room?.Transform.Parent is not { } edge)
            return;
        edge.Owner.SetActive(Focused && mostWidth > 0);
        var written = PlayerNames.Width(Text);
        var told = $"{written}/{mostWidth}";
        room.text = written < mostWidth ? told : API.Text.GetUIString("StaticsFontColorYellow", told);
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
