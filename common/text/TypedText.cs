namespace Common;

/// <summary>
/// The comparison of texts that players type. It ignores case and what only depends on the keyboard: the different
/// letters i of Turkish, Arabic letters in place of Persian ones, the Persian half-space, and wide letters of Japanese
/// keyboards.
/// </summary>
public static class TypedText
{
    public static bool AreEqual(string text, string other)
    {
        text = WithoutHalfSpaces(text);
        other = WithoutHalfSpaces(other);
        if (text.Length != other.Length)
            return false;
        for (var i = 0; i < text.Length; i++)
            if (text[i] != other[i] && Fold(text[i]) != Fold(other[i]))
                return false;
        return true;
    }

    /// <summary>Returns whether a text contains another one, whatever the case or the keyboard.</summary>
    public static bool Contains(string text, string part) => Fold(text).Contains(Fold(part), StringComparison.Ordinal);

    /// <summary>Returns the same text for all texts that count as equal.</summary>
    public static string Fold(string text)
    {
        var letters = WithoutHalfSpaces(text);
        return string.Create(letters.Length, letters, static (folded, letters) =>
        {
            for (var i = 0; i < folded.Length; i++)
                folded[i] = Fold(letters[i]);
        });
    }

    static string WithoutHalfSpaces(string text) => text.Replace(PlayerNames.HalfSpace, "", StringComparison.Ordinal);

    const char FirstWide = '\uFF01';
    const char LastWide = '\uFF5E';

    static char Fold(char letter) =>
        letter switch
        {
            'ı' or 'İ' => 'I',
            'ي' => 'ی',
            'ك' => 'ک',
            >= FirstWide and <= LastWide => char.ToUpperInvariant((char)(letter - FirstWide + '!')),
            _ => char.ToUpperInvariant(letter),
        };
}
