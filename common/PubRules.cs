namespace Common;

/// <summary>How guests of the tavern deal with a lord. Their windows say what the server keeps to.</summary>
public static class PubRules
{
    /// <summary>After so many exchanges a guest who was not won leaves.</summary>
    public const int Tries = 3;

    /// <summary>Great heroes may be invited, one of them in so many seconds, for silver or a fresh map.</summary>
    public const int Great = 5, Silver = 200;
    public const long Pause = 15 * 86400;
    public const string FreshMap = "WorldRefreshCard";

    /// <summary>Nobody follows a stranger: so much must a great hero like the player before he accepts.</summary>
    public static int Friendship(int mostFavor) => (mostFavor + 1) / 2;
}
