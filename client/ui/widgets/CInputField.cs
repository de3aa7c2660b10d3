namespace VexaEngine.UI.Extends;

public sealed class CInputField : InputField
{
    string accepted = "";
    int mostWidth;

    /// <summary>The text as it is sent: emoji, which show as pictures in the field, are codes.</summary>
    public string Written { get => EmojiLetters.ToCodes(Text); set => Text = EmojiLetters.ToLetters(value); }

    /// <summary>Writes an emoji, or any text, for the player, who goes on behind it.</summary>
    public void Write(string written)
    {
        Insert(EmojiLetters.ToLetters(written));
        Focus(selectAll: false);
    }

    /// <summary>In letters; an ideograph is as wide as two. What is too long never gets in, and nothing that stood there is lost for it. 0: no limit.</summary>
    public int MostWidth
    {
        get => mostWidth;
        set
        {
            if (mostWidth == 0) Changed.Add(Check);
            mostWidth = value;
            Check(Text);
        }
    }

    void Check(string text)
    {
        if (mostWidth == 0 || PlayerNames.Width(text) <= mostWidth) accepted = text;
        else Text = text.StartsWith(accepted, StringComparison.Ordinal) ? PlayerNames.Cut(text, mostWidth) : accepted;
    }
}

/// <summary>A rectangle that cuts all below it.</summary>
public sealed class RectMaskCustome : ClipRect
{
    public void Recaculate() => Refresh();
}
