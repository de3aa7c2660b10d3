namespace Common;

/// <summary>The kinds of conditions for a nation's next rank.</summary>
public enum RiseNeed
{
    /// <summary>The number of nations of a certain rank that the alliance must have cast down.</summary>
    Beaten,

    /// <summary>The number of famous cities that the alliance must hold.</summary>
    Cities,

    /// <summary>The condition that no other alliance of the region holds more famous cities.</summary>
    First,

    /// <summary>The level that the alliance must have.</summary>
    Level,

    /// <summary>The era that must have begun.</summary>
    Era,

    /// <summary>The number of the alliance's famous cities that must have reached a certain level.</summary>
    GreatCities,
}

/// <summary>
/// The conditions for an alliance to reach its next rank as a nation. The alliance's window lists these conditions, and
/// the server checks them.
/// </summary>
/// <param name="GreatCities">How many of its famous cities must have reached <paramref name="GreatLevel"/>.</param>
/// <param name="First">Whether it only rises if no other alliance of its region holds more famous cities.</param>
/// <param name="Beaten">How many nations of each rank it must have cast down, by taking their famous cities.</param>
public sealed record NationRise(
    int Cities,
    int Level,
    int Era,
    int GreatCities,
    int GreatLevel,
    bool First,
    IReadOnlyList<(int State, int Count)> Beaten
)
{
    /// <summary>The numbers of an alliance that the conditions are compared with.</summary>
    /// <param name="Beaten">Returns how many nations of a given rank the alliance has cast down.</param>
    public readonly record struct Standing(
        int Cities,
        int Level,
        bool HasEra,
        int GreatCities,
        bool IsFirst,
        Func<int, int> Beaten
    );

    /// <summary>A condition for the next rank, and whether the alliance meets it.</summary>
    /// <param name="Of">The rank or level that the condition names, if there is one.</param>
    public readonly record struct Condition(RiseNeed Need, int Count, int Of, bool IsMet);

    public IEnumerable<Condition> ConditionsFor(Standing standing)
    {
        foreach (var (state, count) in Beaten)
            yield return new(RiseNeed.Beaten, count, state, standing.Beaten(state) >= count);
        if (Cities > 0)
            yield return new(RiseNeed.Cities, Cities, 0, standing.Cities >= Cities);
        if (First)
            yield return new(RiseNeed.First, 1, 0, standing.IsFirst);
        if (Level > 0)
            yield return new(RiseNeed.Level, Level, 0, standing.Level >= Level);
        yield return new(RiseNeed.Era, Era, 0, standing.HasEra);
        if (GreatCities > 0)
            yield return new(RiseNeed.GreatCities, GreatCities, GreatLevel, standing.GreatCities >= GreatCities);
    }
}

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
