namespace VexaEngine.UI.Extends;

/// <summary>An input field that shows emoji as pictures and can limit the length of its text.</summary>
public sealed class CInputField : InputField
{
    int maxWidth;
    CText? lengthLabel;

    /// <summary>
    /// The text as it is sent to the server. Emoji, which the field shows as pictures, are codes in it.
    /// </summary>
    public string TextWithCodes
    {
        get => EmojiLetters.ToCodes(Text);
        set => Text = EmojiLetters.ToLetters(value);
    }

    /// <summary>Inserts an emoji or any other text for the player, who can continue writing after it.</summary>
    public void Write(string addedText)
    {
        Insert(EmojiLetters.ToLetters(addedText));
        Focus(selectAll: false);
    }

    /// <summary>
    /// Removes a message that was delivered. What the player has typed after it stays. Does nothing if the text doesn't
    /// begin with the message.
    /// </summary>
    public void RemoveSent(string message)
    {
        if (TextWithCodes.StartsWith(message, StringComparison.Ordinal))
            TextWithCodes = TextWithCodes[message.Length..];
    }

    /// <summary>
    /// The maximum length in letters, where an ideograph counts as two; 0 means no limit. Text that doesn't fit is not
    /// accepted, and the existing text stays. The field shows the limit in its hint, unless that has another text, and
    /// at its edge while the player writes.
    /// </summary>
    public int MaxWidth
    {
        get => maxWidth;
        set
        {
            if (CutToFit is null)
                Changed.Add(_ => ShowLength());
            maxWidth = value;
            CutToFit = CutToWidth;
            Text = CutToWidth(Text, otherText: "");
            if (Hint is Label { Text: "" } hint)
                hint.Text = API.Text.GetUIString("UI_NameLength", value);
            lengthLabel ??= Transform.Find("Room/Text")?.Owner.Get<CText>();
            ShowLength();
        }
    }

    /// <summary>Sent when the field gets the keyboard focus.</summary>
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
        if (lengthLabel?.Transform.Parent is not { } lengthPlate)
            return;
        lengthPlate.Owner.SetActive(Focused && maxWidth > 0);
        var width = PlayerNames.Width(Text);
        var length = $"{width}/{maxWidth}";
        lengthLabel.text = width < maxWidth ? length : API.Text.GetUIString("StaticsFontColorYellow", length);
    }

    string CutToWidth(string insertedText, string otherText) =>
        maxWidth == 0 ? insertedText : PlayerNames.Cut(insertedText, maxWidth - PlayerNames.Width(otherText));
}
