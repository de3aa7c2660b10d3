namespace Common;

/// <summary>The rule that decides which players can write letters to each other.</summary>
public static class Letters
{
    /// <summary>
    /// The setting with the level from which on strangers receive a player's letters. Otherwise people would create new
    /// players only to spam others.
    /// </summary>
    public const string LevelSetting = "SendMailLevel";

    /// <summary>
    /// The characters in front of a text that a player wrote, so that clients don't take it for a text key.
    /// </summary>
    public const string Written = " \b";

    public static bool CanWrite(bool isFriend, long level, long needed) => isFriend || level >= needed;
}
