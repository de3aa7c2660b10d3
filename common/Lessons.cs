namespace Common;

/// <summary>How much less a hero learns of enemies who are so many levels below him.</summary>
/// <param name="IsEnd">The range has no upper end.</param>
/// <param name="Reduce">In percent.</param>
public sealed record Lesson(int Key, int Min, int Max, bool IsEnd, int Reduce);

/// <summary>Heroes learn little of weak enemies. The player reads it before a march; the server reckons with it after the fight.</summary>
public static class Lessons
{
    public const string Setting = "HeroExpReduceCfg";

    /// <summary>"key:least:most:endless:percent", and more of them after a comma. The first of a key counts.</summary>
    public static List<Lesson> Read(string setting) =>
    [
        .. setting.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static part => part.Split(':', StringSplitOptions.RemoveEmptyEntries))
            .Select(static part => part.Length == 5
                ? new Lesson(Number(part[0]), Number(part[1]), Number(part[2]), part[3] == "1" || bool.TryParse(part[3], out var end) && end,
                Number(part[4])) : new(0, 0, 0, false, 0))
            .DistinctBy(static rule => rule.Key),
    ];

    /// <summary>Null when he learns as much as anybody.</summary>
    public static Lesson? Of(List<Lesson> rules, int heroLevel, int enemyLevel)
    {
        var above = heroLevel - enemyLevel;
        return rules.Find(rule => above >= rule.Min && (rule.IsEnd || above <= rule.Max));
    }

    static int Number(string text) => int.TryParse(text.Trim(), out var number) ? number : 0;
}
