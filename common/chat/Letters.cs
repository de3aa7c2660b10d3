namespace Common;

/// <summary>To whom a lord may write.</summary>
public static class Letters
{
    /// <summary>From this level on strangers hear him too: nobody makes lords only to shout at others.</summary>
    public const string LevelSetting = "SendMailLevel";

    public static bool Reach(bool friend, long level, long needed) => friend || level >= needed;
}
