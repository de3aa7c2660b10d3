namespace Engine;

/// <summary>
/// What players write is text, never markup. It comes in through <see cref="From"/>, where each "&lt;" turns into a letter that
/// looks the same and begins no tag; so a name or a notice can stand in any window, also amid the game's own markup.
/// </summary>
public static class PlainText
{
    /// <summary>From the range that no script uses.</summary>
    const char Less = '\uF8D0';

    public static string From(string written) => written.Replace('<', Less);

    /// <summary>
    /// Whole lines of a player, and not a name amid the game's own words: each runs as its first letter does, whatever the reader's window does.
    /// </summary>
    public static string Spoken(string written) => string.Join('\n', written.Split('\n').Select(Bidi.Spoken));

    /// <summary>As it was written: for whoever gets it back, a server or a field to edit it in.</summary>
    public static string Written(string text) => text.Replace(Less, '<');
}
