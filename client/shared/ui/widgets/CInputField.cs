namespace VexaEngine.UI.Extends;

public sealed class CInputField : InputField
{
    const string RoomName = "Room";

    string accepted = "";
    int mostWidth;
    CText? room;

    /// <summary>The text as it is sent: emoji, which show as pictures in the field, are codes.</summary>
    public string Written { get => EmojiLetters.ToCodes(Text); set => Text = EmojiLetters.ToLetters(value); }

    /// <summary>Writes an emoji, or any text, for the player, who goes on behind it.</summary>
    public void Write(string written)
    {
        Insert(EmojiLetters.ToLetters(written));
        Focus(selectAll: false);
    }

    /// <summary>
    /// In letters; an ideograph is as wide as two. What is too long never gets in, and nothing that stood there is lost for it. So the field
    /// says how much it holds: in its hint, unless that says something else, and on its edge while the player writes. 0: no limit.
    /// </summary>
    public int MostWidth
    {
        get => mostWidth;
        set
        {
            if (mostWidth == 0) Changed.Add(Check);
            mostWidth = value;
            if (Hint is Label { Text: "" } hint) hint.Text = API.Text.GetUIString("UI_NameLength", value);
            room ??= Transform.Find(RoomName + "/Text")?.Owner.Get<CText>();
            Check(Text);
        }
    }

    public override void OnSelect()
    {
        base.OnSelect();
        ShowRoom();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        ShowRoom();
    }

    void ShowRoom()
    {
        if (room?.Transform.Parent is not { } edge) return;
        edge.Owner.SetActive(Focused && mostWidth > 0);
        var written = PlayerNames.Width(Text);
        var told = $"{written}/{mostWidth}";
        room.text = written < mostWidth ? told : API.Text.GetUIString("StaticsFontColorYellow", told);
    }

    void Check(string text)
    {
        if (mostWidth == 0 || PlayerNames.Width(text) <= mostWidth)
        {
            accepted = text;
            ShowRoom();
            return;
        }
        // Of what is written or pasted as much gets in as there is room for beside the rest.
        var (begin, end) = (0, 0);
        while (begin < accepted.Length && text[begin] == accepted[begin]) begin++;
        if (begin > 0 && char.IsHighSurrogate(text[begin - 1])) begin--;
        while (end < accepted.Length - begin && text[^(end + 1)] == accepted[^(end + 1)]) end++;
        if (end > 0 && char.IsLowSurrogate(text[^end])) end--;
        var (before, behind) = (text[..begin], text[^end..]);
        Text = before + PlayerNames.Cut(text[begin..^end], mostWidth - PlayerNames.Width(before + behind)) + behind;
    }
}

/// <summary>A rectangle that cuts all below it.</summary>
public sealed class RectMaskCustome : ClipRect
{
    public void Recaculate() => Refresh();
}
