namespace Common;

/// <summary>
/// Conditions and consequences of a hero's evolution. The client shows them, and the server applies them.
/// </summary>
public static class EvolutionRules
{
    /// <summary>The level that the hero's skill must have.</summary>
    public const int SkillLevel = 10;

    /// <summary>
    /// Returns how often a hero must have evolved for a task that says "2:1" (twice) or "2:0" (once).
    /// </summary>
    public static int Asked(int times, int whole) => whole != 0 ? times : times - 1;

    const int MostTalentPoints = 30;
    const int PointsOfAStar = 2;

    public static int TalentPoints(int all, int stage) => Math.Clamp(all - PointsOfAStar * stage, 0, MostTalentPoints);

    /// <summary>
    /// Returns what an evolution costs for the hero's soldiers, by the kind of money. Training soldiers costs more for
    /// a better hero, so the difference is due for all levels that they have.
    /// </summary>
    /// <param name="soldiers">The highest level type of each line that the hero knows.</param>
    /// <param name="moneyOf">Returns the kind of price for training a level type, or null if there is no such
    /// type.</param>
    /// <param name="price">Returns such a price for heroes of a colour: the money and its amount.</param>
    public static Dictionary<int, long> Training(
        IEnumerable<int> soldiers,
        int color,
        Func<int, int?> moneyOf,
        Func<int, int, (int Money, long Amount)?> price
    )
    {
        const int paidUpTo = 5;
        const int mostLevels = 10;
        var difference = new Dictionary<int, long>();
        if (color == paidUpTo)
            return difference;
        foreach (var highest in soldiers)
            for (var type = highest; type > highest - mostLevels && moneyOf(type) is { } kind; type--)
                if (price(kind, color) is var (money, now) && price(kind, color + 1) is var (_, then))
                    difference[money] = difference.GetValueOrDefault(money) + then - now;
        return difference;
    }
}
