namespace Common;

/// <summary>Rules for talents. The client shows them before the player pays, and the server applies them.</summary>
public static class TalentRules
{
    /// <summary>The number that stands for a hero's inborn talents in place of a tree.</summary>
    public const int InbornTree = -1;

    /// <summary>
    /// Returns the row with the price of a talent's next level: the row of the current level, or the first one if the
    /// hero hasn't learned the talent.
    /// </summary>
    /// <param name="rows">The talent's rows in the table "PointProp".</param>
    /// <param name="level">Returns the level of a row.</param>
    public static T? FindStep<T>(List<T> rows, Func<T, int> level, int currentLevel)
        where T : class => rows.Find(row => level(row) == currentLevel) ?? rows.FirstOrDefault();

    /// <summary>
    /// Returns the key and the values of the text that tells the player why a hero can't learn or raise a talent, or
    /// null if the hero can.
    /// </summary>
    /// <param name="isOpen">Whether the hero has raised the preceding talents far enough, see <see cref="IsOpen"/>.
    /// </param>
    /// <param name="points">The hero's free talent points.</param>
    public static (string Text, object[] Values)? WhyNotRaise(
        bool isOpen,
        int heroLevel,
        int levelNeeded,
        int points,
        int pointsNeeded
    )
    {
        if (!isOpen)
            return ("HeroTalent_Closed", []);
        if (heroLevel < levelNeeded)
            return ("HeroSoldierReachLevel", [levelNeeded]);
        return points < pointsNeeded ? ("HeroTalent_NoPoints", []) : null;
    }

    /// <summary>
    /// Returns whether a hero has raised the preceding talents in the tree far enough for this one.
    /// </summary>
    /// <param name="anyIsEnough">Whether one of the preceding talents is enough.</param>
    /// <param name="conditionsMet">For each preceding talent, whether the hero has raised it far enough.</param>
    public static bool IsOpen(bool anyIsEnough, List<bool> conditionsMet) =>
        conditionsMet.Count == 0 || (anyIsEnough ? conditionsMet.Contains(true) : !conditionsMet.Contains(false));

    /// <summary>
    /// Returns the price for taking back all talent points, by the kind of money. It is free for heroes of a low level.
    /// For others, the costs of the talents are added for each kind of money. Only such sums are limited: a single
    /// talent can cost more.
    /// </summary>
    /// <param name="talents">The level of each talent, and what taking back one level costs. Without the inborn
    /// talents, which are free to take back.</param>
    public static Dictionary<int, long> ResetPrice(
        int heroLevel,
        IEnumerable<(int Money, long CostOfLevel, int Level)> talents
    )
    {
        const int freeUpTo = 40;
        const int maxPrice = 100;
        var free = new Dictionary<int, long> { [(int)CapitalType.CAPITAL_SILVER] = 0 };
        if (heroLevel <= freeUpTo)
            return free;
        var price = talents
            .GroupBy(static talent => talent.Money, static talent => talent.CostOfLevel * talent.Level)
            .ToDictionary(
                static same => same.Key,
                static same => same.Aggregate(static (sum, cost) => Math.Min(maxPrice, sum + cost))
            );
        return price.Count > 0 ? price : free;
    }

    // ---------- talents from books

    /// <summary>Returns the usual name of a hero's bonus. Talent books have another name for attack.</summary>
    public static string GetBonusName(string bonus) => bonus == "AttackAdd" ? "AtkAdd" : bonus;

    /// <summary>Returns how many talents a hero of this level can learn from books.</summary>
    public static int Slots(int level, IEnumerable<(int Level, int Slots)> steps) =>
        steps.Where(step => step.Level <= level).Select(static step => step.Slots).Append(0).Max();

    /// <summary>Returns whether a talent is meant for heroes who lead these soldiers.</summary>
    /// <param name="soldierNumbers">The soldiers for whom the talent is meant: -1 for all, classes from 0, subclasses
    /// from 100, and lines by their numbers.</param>
    /// <param name="type">The class of the hero's soldiers, such as cavalry.</param>
    /// <param name="kind">The subclass of the hero's soldiers.</param>
    public static bool IsFor(IEnumerable<int> soldierNumbers, int line, int type, int kind)
    {
        const int all = -1;
        const int firstKind = 100;
        return soldierNumbers.Any(number =>
            number == all || number == line || number == type || number == firstKind + kind
        );
    }

    /// <summary>
    /// Returns whether a hero can learn a talent beside those they have: only one of each sort, and only one from a
    /// great book.
    /// </summary>
    public static bool CanLearnBeside(int sort, int color, IEnumerable<(int Sort, int Color)> knownTalents) =>
        !knownTalents.Any(talent =>
            talent.Sort == sort || color >= HeroQuality.Great && talent.Color >= HeroQuality.Great
        );
}
