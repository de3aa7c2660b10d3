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
/// The ranks of <see cref="GuildLevel"/> that the rules need, as numbers and with the names that players read.
/// </summary>
public static class NationRanks
{
    /// <summary>The lowest rank of a nation.</summary>
    public const int Duchy = (int)GuildLevel.Duchy;

    /// <summary>The rank from which on an alliance can declare war.</summary>
    public const int Kingdom = (int)GuildLevel.Realm;

    /// <summary>The highest rank.</summary>
    public const int Overlord = (int)GuildLevel.Overlod;
}
