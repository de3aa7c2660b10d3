namespace Common;

/// <summary>The rank that an alliance has reached. From a duchy on, it is a nation.</summary>
public enum GuildLevel
{
    /// <summary>The player has no alliance.</summary>
    None = 0,

    /// <summary>An alliance that isn't a nation yet.</summary>
    Alliance = 1,
    Duchy = 2,

    /// <summary>A kingdom.</summary>
    Realm = 3,
    Empire = 4,

    /// <summary>A great empire.</summary>
    SuperEmpire = 5,

    /// <summary>An overlordship, the highest rank.</summary>
    Overlod = 6,
}

/// <summary>
/// The ranks that alliances need: to count as a nation, and to declare war. The last one is the highest.
/// </summary>
public static class NationRanks
{
    public const int Duchy = (int)GuildLevel.Duchy;
    public const int Kingdom = (int)GuildLevel.Realm;
    public const int Overlord = (int)GuildLevel.Overlod;
}
