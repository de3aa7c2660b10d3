namespace Common;

/// <summary>
/// The ranks of alliances in the contests for cities and for exploit, where those with the same number share a rank.
/// </summary>
public static class SharedRank
{
    /// <param name="number">The cities or the exploit of the alliance.</param>
    /// <param name="all">Those of all alliances in the ranking, with or without this one.</param>
    public static int Of(long number, IEnumerable<long> all) => 1 + all.Count(other => other > number);
}
