namespace Common;

/// <summary>
/// The comparison of texts that players type. It ignores case and what only depends on the keyboard: the different
/// letters i of Turkish, Arabic letters in place of Persian ones, the Persian half-space, and wide letters of Japanese
/// keyboards.
/// </summary>
public static class Typed
{
    public static bool Same(string one, string other)
    {
        one = WithoutHalfSpaces(one);
        other = WithoutHalfSpaces(other);
        if (one.Length != other.Length)
            return false;
        for (var i = 0; i < one.Length; i++)
            if (one[i] != other[i] && Folded(one[i]) != Folded(other[i]))
                return false;
        return true;
    }

    public static bool Contains(string text, string part) =>
        Folded(text).Contains(Folded(part), StringComparison.Ordinal);

    /// <summary>Returns the same text for all texts that count as equal.</summary>
    public static string Folded(string text)
    {
        var letters = WithoutHalfSpaces(text);
        return string.Create(letters.Length, letters, static (folded, letters) =>
        {
            for (var i = 0; i < folded.Length; i++)
                folded[i] = Folded(letters[i]);
        });
    }

    static string WithoutHalfSpaces(string text) => text.Replace(PlayerNames.HalfSpace, "", StringComparison.Ordinal);

    const char FirstWide = '\uFF01';
    const char LastWide = '\uFF5E';

    static char Folded(char letter) =>
        letter switch
        {
            'ı' or 'İ' => 'I',
            'ي' => 'ی',
            'ك' => 'ک',
            >= FirstWide and <= LastWide => char.ToUpperInvariant((char)(letter - FirstWide + '!')),
            _ => char.ToUpperInvariant(letter),
        };
}
