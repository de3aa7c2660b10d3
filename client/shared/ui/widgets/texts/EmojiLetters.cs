using System.Text.RegularExpressions;

namespace VexaEngine.UI.Extends;

/// <summary>
/// The conversion of small emoji: each is a single letter while the player types, and a code such as [bq05] in the text
/// that is sent.
/// </summary>
public static partial class EmojiLetters
{
    /// <summary>Returns the name of the emoji's sprite, such as bq05.</summary>
    public static string NameOf(char letter) => $"bq{letter - PictureLetters.First:D2}";

    public static string ToCodes(string typed) =>
        typed.AsSpan().ContainsAnyInRange(PictureLetters.First, PictureLetters.Last)
            ? string.Concat(
                typed.Select(static letter => PictureLetters.Is(letter) ? $"[{NameOf(letter)}]" : letter.ToString())
            )
            : typed;

    public static string ToLetters(string written) =>
        Code()
            .Replace(written, static code =>
                ((char)(PictureLetters.First + int.Parse(code.Groups[1].ValueSpan))).ToString()
            );

    [GeneratedRegex(ChatText.Emoji)]
    private static partial Regex Code();
}
