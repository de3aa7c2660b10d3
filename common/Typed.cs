namespace Common;

/// <summary>
/// The comparison of texts that players type. It ignores case, and the keyboard: which of the Turkish letters i it has,
/// whether its Persian letters are the Arabic ones and it has the half-space, and whether a Japanese one is set to wide
/// letters.
/// </summary>
public static class Typed
{
    public static bool Same(string one, string other)
    {
        (one, other) = (Joined(one), Joined(other));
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
    public static string Folded(string text) =>
        string.Create(Joined(text).Length, Joined(text), static (letters, text) =>
        {
            for (var i = 0; i < letters.Length; i++)
                letters[i] = Folded(text[i]);
        });

    static string Joined(string text) => text.Replace(PlayerNames.HalfSpace, "", StringComparison.Ordinal);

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
