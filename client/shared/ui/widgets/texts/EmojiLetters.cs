namespace VexaEngine.UI.Extends;

/// <summary>
/// The conversion of small emoji: each is a single letter while the player types, and a code such as [bq05] in the text
/// that is sent.
/// </summary>
public static class EmojiLetters
{
    /// <summary>Returns the name of the emoji's sprite, such as bq05.</summary>
    public static string NameOf(char letter) => ChatText.NameEmoji(letter - PictureLetters.First);

    public static string ToCodes(string typed) =>
        typed.AsSpan().ContainsAnyInRange(PictureLetters.First, PictureLetters.Last)
            ? string.Concat(
                typed.Select(static letter =>
                    PictureLetters.Is(letter) ? ChatText.WriteEmoji(NameOf(letter)) : letter.ToString()
                )
            )
            : typed;

    public static string ToLetters(string written) =>
        ChatText
            .EmojiCode()
            .Replace(written, static code =>
                ((char)(PictureLetters.First + int.Parse(code.Groups[1].ValueSpan))).ToString()
            );
}
