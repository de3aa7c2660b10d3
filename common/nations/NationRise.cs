namespace Common;

/// <summary>
/// The kinds of conditions for an alliance's next rank. The first four are also those for founding a nation, which the
/// server sends by their numbers.
/// </summary>
public enum NationNeed
{
    /// <summary>The number of famous cities that the alliance must hold.</summary>
    FamousCities = 1,

    /// <summary>The level that the alliance must have reached.</summary>
    Level = 2,

    /// <summary>The era that must have begun.</summary>
    Era = 4,

    /// <summary>The number of the alliance's famous cities that must have reached a certain level.</summary>
    GreatCities = 5,

    /// <summary>The number of nations of a certain rank that the alliance must have cast down.</summary>
    Beaten = 6,

    /// <summary>The condition that no other alliance of the region holds more famous cities.</summary>
    First = 7,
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
    IReadOnlyList<(int Rank, int Count)> Beaten
)
{
    /// <summary>The text key of the refusal if the alliance doesn't meet all conditions.</summary>
    public const string NotYet = "AllianceNation251"; // "Your alliance cannot rise yet."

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
    /// <param name="Count">The number that the condition needs, for example of famous cities. For <see
    /// cref="NationNeed.Level"/> and <see cref="NationNeed.Era"/>, the level or era itself.</param>
    /// <param name="OfRankOrLevel">The rank of the beaten nations or the level of the famous cities that count, or 0 if
    /// the condition is about neither.</param>
    public readonly record struct Condition(NationNeed Need, int Count, bool IsMet, int OfRankOrLevel = 0);

    public IEnumerable<Condition> ConditionsFor(Standing standing)
    {
        foreach (var (rank, count) in Beaten)
            yield return new(NationNeed.Beaten, count, standing.Beaten(rank) >= count, rank);
        if (Cities > 0)
            yield return new(NationNeed.FamousCities, Cities, standing.Cities >= Cities);
        if (First)
            yield return new(NationNeed.First, 1, standing.IsFirst);
        if (Level > 0)
            yield return new(NationNeed.Level, Level, standing.Level >= Level);
        yield return new(NationNeed.Era, Era, standing.HasEra);
        if (GreatCities > 0)
            yield return new(NationNeed.GreatCities, GreatCities, standing.GreatCities >= GreatCities, GreatLevel);
    }
}
