namespace Common;

/// <summary>What an evolution asks and leaves, for the player who reads of it and for the server.</summary>
public static class EvolutionRules
{
    /// <summary>A hero masters his skill first.</summary>
    public const int SkillLevel = 10;

    /// <summary>How often a hero has to awaken for a task that says "2:1", or "2:0" for not quite so far.</summary>
    public static int Asked(int times, int whole) => whole != 0 ? times : times - 1;

    const int MostTalentPoints = 30, PointsOfAStar = 2;

    public static int TalentPoints(int all, int stage) => Math.Clamp(all - PointsOfAStar * stage, 0, MostTalentPoints);

    /// <summary>Training soldiers costs more for a better hero, so he pays the difference for all levels that they have.</summary>
    /// <param name="soldiers">The level types that he knows.</param>
    /// <param name="moneyOf">The kind of price that led to a level type; null where there is none.</param>
    /// <param name="price">Of such a kind for a hero of a colour: the money and how much of it.</param>
    public static Dictionary<int, long> Training(IEnumerable<int> soldiers, int color, Func<int, int?> moneyOf, Func<int, int, (int Money, long Amount)?> price)
    {
        const int paidUpTo = 5, mostLevels = 10;
        var difference = new Dictionary<int, long>();
        if (color == paidUpTo) return difference;
        foreach (var highest in soldiers)
            for (var type = highest; type > highest - mostLevels && moneyOf(type) is { } kind; type--)
                if (price(kind, color) is var (money, now) && price(kind, color + 1) is var (_, then))
                    difference[money] = difference.GetValueOrDefault(money) + then - now;
        return difference;
    }
}
