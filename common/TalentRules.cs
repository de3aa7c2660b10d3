namespace Common;

/// <summary>What a player reads of a talent before he pays, and what the server goes by.</summary>
public static class TalentRules
{
    /// <param name="either">One of the talents before it is enough.</param>
    /// <param name="met">For each of these, whether the hero is far enough in it.</param>
    public static bool IsOpen(bool either, List<bool> met) => met.Count == 0 || (either ? met.Contains(true) : !met.Contains(false));

    /// <summary>
    /// What it costs to take all points back, by the kind of money. Young heroes change their mind for nothing. Later each talent
    /// costs by its level, and all together no more than a limit.
    /// </summary>
    public static Dictionary<int, long> ResetPrice(int heroLevel, IEnumerable<(int Money, long Cost)> talents)
    {
        const int freeUpTo = 40, most = 100, silver = 2;
        if (heroLevel <= freeUpTo) return new() { [silver] = 0 };
        return talents.GroupBy(static talent => talent.Money, static talent => talent.Cost)
            .ToDictionary(static same => same.Key, static same => same.Aggregate(static (sum, cost) => Math.Min(most, sum + cost)));
    }
}
