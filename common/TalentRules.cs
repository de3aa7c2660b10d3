namespace Common;

/// <summary>What a player reads of a talent before he pays, and what the server goes by.</summary>
public static class TalentRules
{
    /// <param name="either">One of the talents before it is enough.</param>
    /// <param name="met">For each of these, whether the hero is far enough in it.</param>
    public static bool IsOpen(bool either, List<bool> met) => met.Count == 0 || (either ? met.Contains(true) : !met.Contains(false));

    /// <summary>
    /// What it costs to take all points back, by the kind of money. Young heroes change their mind for nothing. Later each talent
    /// costs by its level, and all together no more than a limit; those that he was born with cost nothing.
    /// </summary>
    public static Dictionary<int, long> ResetPrice(int heroLevel, IEnumerable<(int Money, long Cost)> talents)
    {
        const int freeUpTo = 40, most = 100, silver = 2;
        var price = talents.Where(_ => heroLevel > freeUpTo).GroupBy(static talent => talent.Money, static talent => talent.Cost)
            .ToDictionary(static same => same.Key, static same => same.Aggregate(static (sum, cost) => Math.Min(most, sum + cost)));
        return price.Count > 0 ? price : new() { [silver] = 0 };
    }

    // ---------- talents from books

    const int Best = 5;

    /// <summary>How many a hero of this level can learn.</summary>
    public static int Slots(int level, IEnumerable<(int Level, int Slots)> steps) =>
        steps.Where(step => step.Level <= level).Select(static step => step.Slots).Append(0).Max();

    /// <summary>Whether a talent is for those who lead soldiers of this line, type and kind.</summary>
    /// <param name="wanted">-1 for all, types from 0, kinds from 100, and lines by their numbers.</param>
    public static bool IsFor(IEnumerable<int> wanted, int line, int type, int kind)
    {
        const int all = -1, kinds = 100;
        return wanted.Any(one => one == all || one == line || one == type || one == kinds + kind);
    }

    /// <summary>A hero learns one talent of each sort, and one of the best books.</summary>
    public static bool GoesWith(int sort, int color, IEnumerable<(int Sort, int Color)> held) =>
        !held.Any(talent => talent.Sort == sort || color >= Best && talent.Color >= Best);
}
