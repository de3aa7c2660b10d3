namespace Common;

/// <summary>
/// A rule that reduces the experience which a hero gains from enemies whose level is lower by a number within this
/// range.
/// </summary>
/// <param name="IsEnd">Whether the range has no upper end.</param>
/// <param name="Reduce">The percentage by which the experience is reduced.</param>
public sealed record ExperienceReduction(int Key, int Min, int Max, bool IsEnd, int Reduce);

/// <summary>
/// The reduction of experience from weak enemies. The client shows it before a march, and the server applies it after
/// the fight.
/// </summary>
public static class ExperienceReductions
{
    /// <summary>The name of the game's setting with the rules that reduce the experience from weak enemies.</summary>
    public const string Setting = "HeroExpReduceCfg";

    /// <summary>
    /// Parses "key:min:max:endless:percent", with commas between several of them. If a key appears twice, the first one
    /// counts.
    /// </summary>
    public static List<ExperienceReduction> Read(string setting) =>
        [
            .. setting
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(ReadRule)
                .DistinctBy(static rule => rule.Key),
        ];

    static ExperienceReduction ReadRule(string rule)
    {
        if (
            rule.Split(':', StringSplitOptions.RemoveEmptyEntries)
            is not [var key, var min, var max, var end, var percent]
        )
            return new(Key: 0, Min: 0, Max: 0, IsEnd: false, Reduce: 0);
        return new(
            Numbers.Read(key),
            Numbers.Read(min),
            Numbers.Read(max),
            IsEnd: end == "1" || bool.TryParse(end, out var isEnd) && isEnd,
            Reduce: Numbers.Read(percent)
        );
    }

    /// <summary>Returns the reduction for a fight, or null if the hero gains the full experience.</summary>
    public static ExperienceReduction? Of(List<ExperienceReduction> rules, int heroLevel, int enemyLevel)
    {
        var levelDifference = heroLevel - enemyLevel;
        return rules.Find(rule => levelDifference >= rule.Min && (rule.IsEnd || levelDifference <= rule.Max));
    }
}
