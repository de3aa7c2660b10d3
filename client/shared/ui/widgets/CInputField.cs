namespace VexaEngine.UI.Extends;

public sealed class CInputField : InputField
{
    const string RoomName = "Room";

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
            if (Fit is null) Changed.Add(_ => ShowRoom());
            mostWidth = value;
            Fit = FitRoom;
            Text = FitRoom(Text, "");
            if (Hint is Label { Text: "" } hint) hint.Text = API.Text.GetUIString("UI_NameLength", value);
            room ??= Transform.Find(RoomName + "/Text")?.Owner.Get<CText>();
            ShowRoom();
        }
    }

    /// <summary>The player begins to write in it.</summary>
    public Signal Chosen { get; } = new();

    public override void OnSelect()
    {
        base.OnSelect();
        Chosen.Raise();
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

    string FitRoom(string written, string rest) => mostWidth == 0 ? written : PlayerNames.Cut(written, mostWidth - PlayerNames.Width(rest));
}

/// <summary>A rectangle that cuts all below it.</summary>
public sealed class RectMaskCustome : ClipRect
{
    public void Recaculate() => Refresh();
}
