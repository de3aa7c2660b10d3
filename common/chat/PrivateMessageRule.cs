namespace Common;

/// <summary>The rule that decides which players can write private messages to each other.</summary>
public static class PrivateMessageRule
{
    /// <summary>
    /// The setting with the level from which on players can write to strangers. Otherwise people would create new
    /// players only to spam others.
    /// </summary>
    public const string LevelSetting = "SendMailLevel";

    public static bool CanWrite(bool isFriend, long level, long neededLevel) => isFriend || level >= neededLevel;
}
