namespace Common;

/// <summary>
/// Conditions and consequences of a hero's evolution. The client shows them, and the server applies them.
/// </summary>
public static class EvolutionRules
{
    /// <summary>The level that the hero's skill must have.</summary>
    public const int SkillLevel = 10;

    /// <summary>Returns whether a hero has enough stars and skill for evolving.</summary>
    public static bool IsReady(int stars, int color, int skillLevel) =>
        HeroLevels.HasAllStars(stars, color) && skillLevel >= SkillLevel;

    /// <summary>
    /// Returns how often a hero must have evolved for a task that says "2:1" (twice) or "2:0" (once).
    /// </summary>
    public static int NeededEvolutions(int evolution, int isComplete) => isComplete != 0 ? evolution : evolution - 1;

    /// <summary>
    /// Returns the lowest type of world in which players can get the cards for a hero's first (1) or second (2)
    /// evolution. They can use a card that they have in any world.
    /// </summary>
    /// <param name="evolution">The number of the evolution, or 0 for heroes who haven't evolved.</param>
    public static int WorldTypeOfCards(int evolution) => evolution == 0 ? 0 : evolution + 1;

    /// <summary>
    /// Returns whether players can already get the card of an evolution, and whether this player has a use for it.
    /// </summary>
    /// <param name="ownedCards">How many of these cards the player has.</param>
    /// <param name="hasEvolved">Whether the player's hero has already gone through this evolution.</param>
    public static bool IsCardUseful(int worldType, int evolution, int ownedCards, bool hasEvolved) =>
        worldType >= WorldTypeOfCards(evolution) && ownedCards == 0 && !hasEvolved;

    const int MaxTalentPoints = 30;
    const int PointsPerStar = 2;

    /// <summary>Returns a hero's talent points after an evolution, which takes away two for each star.</summary>
    public static int TalentPoints(int points, int stars) =>
        Math.Clamp(points - PointsPerStar * stars, 0, MaxTalentPoints);

    /// <summary>
    /// Returns what an evolution costs for the hero's soldiers, by the kind of money. Training soldiers costs more for
    /// a better hero, so the difference is due for all levels that they have. It is free for great heroes.
    /// </summary>
    /// <typeparam name="TMoney">The type of the ids or numbers by which the caller names kinds of money.</typeparam>
    /// <param name="highestTypes">The highest level type of each line that the hero knows.</param>
    /// <param name="moneyOf">Returns the kind of price for training a level type, or null if there is no such
    /// type.</param>
    /// <param name="price">Returns such a price for heroes of a quality: the money and its amount.</param>
    public static Dictionary<TMoney, long> TrainingCost<TMoney>(
        IEnumerable<int> highestTypes,
        int color,
        Func<int, int?> moneyOf,
        Func<int, int, (TMoney Money, long Amount)?> price
    )
        where TMoney : notnull
    {
        const int maxLevels = 10;
        var difference = new Dictionary<TMoney, long>();
        if (color == HeroQuality.Great)
            return difference;
        foreach (var highest in highestTypes)
            for (var type = highest; type > highest - maxLevels; type--)
            {
                if (moneyOf(type) is not { } priceKind)
                    break;
                if (price(priceKind, color) is not { } before || price(priceKind, color + 1) is not { } afterwards)
                    continue;
                var sum = difference.GetValueOrDefault(before.Money);
                difference[before.Money] = sum + afterwards.Amount - before.Amount;
            }
        return difference;
    }
}
