namespace Engine;

/// <summary>
/// Protection against markup in texts that players write. <see cref="Escape"/> replaces each "&lt;" by a character that
/// looks the same but begins no tag. A name or notice can then be shown in any window, even within the game's own
/// markup.
/// </summary>
public static class PlainText
{
    /// <summary>
    /// The character that replaces each "&lt;". It is from the private use area, so texts don't contain it otherwise.
    /// </summary>
    const char Less = '\uF8D0';

    public static string Escape(string written) => written.Replace('<', Less);

    /// <summary>
    /// Makes each line of a player's text run in the direction of its first letter, whatever the direction of the
    /// reader's window. Not for names within the game's own texts.
    /// </summary>
    public static string WithOwnDirection(string written) =>
        string.Join('\n', written.Split('\n').Select(Bidi.WithOwnDirection));

    /// <summary>Returns the text as the player wrote it, for sending it to a server or editing it.</summary>
    public static string Unescape(string text) => text.Replace(Less, '<');
}
