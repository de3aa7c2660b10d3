namespace Common;

/// <summary>
/// The details of what a task asks for: the column "CriteriaInfo" of the table "TaskMain". Its parts have names, which
/// depend on the <see cref="TaskCriteria"/>.
/// </summary>
public sealed class TaskDetails(int criteria, string info)
{
    /// <summary>The value that allows anything, such as any hero or any kind of land.</summary>
    public const string Any = "-1";

    /// <summary>The number that stands for the region, province or area in which the player lives.</summary>
    public const int Home = 0;

    /// <summary>The names of the parts, separated like the parts themselves.</summary>
    static readonly Dictionary<int, string> formats = new()
    {
        [TaskCriteria.Build] = "building:level",
        [TaskCriteria.ArmySize] = "soldiers",
        [TaskCriteria.TakeField] = "resource:level",
        [TaskCriteria.TakeRareField] = "resource:level",
        [TaskCriteria.Nobility] = "rank",
        [TaskCriteria.HaveCities] = "city types",
        [TaskCriteria.AllianceLevel] = "level",
        [TaskCriteria.AllianceState] = "state",
        [TaskCriteria.FreeRegion] = "region:building",
        [TaskCriteria.WinChallenge] = "challenge",
        [TaskCriteria.HeroLevel] = "hero:level",
        [TaskCriteria.Level] = "level",
        [TaskCriteria.ConquerField] = "level",
        [TaskCriteria.ConquerRareField] = "resource:level",
        [TaskCriteria.RaiseFort] = "building:level",
        [TaskCriteria.Talents] = "talents",
        [TaskCriteria.HeroesOfArmy] = "heroes",
        [TaskCriteria.TakeGreatCity] = "level",
        [TaskCriteria.SoldierLevel] = "hero:level",
        [TaskCriteria.GainStar] = "hero",
        [TaskCriteria.SkillLevel] = "hero:level",
        [TaskCriteria.KnowSoldiers] = "hero:soldiers",
        [TaskCriteria.FullFormation] = "formation",
        [TaskCriteria.TreasureOfKind] = "resource:level",
        [TaskCriteria.SkillOfStars] = "stars:level",
        [TaskCriteria.SoldiersOfStars] = "stars:level",
        [TaskCriteria.ArenaRank] = "rank",
        [TaskCriteria.HoldCard] = "card",
        [TaskCriteria.TalentFromBook] = "level",
        [TaskCriteria.Evolve] = "evolution:is complete",
        [TaskCriteria.ExploitInWar] = "exploit",
        [TaskCriteria.TakeLesson] = "level",
        [TaskCriteria.SearchArea] = "area",
        [TaskCriteria.SearchProvince] = "province",
        [TaskCriteria.TakeGreatTreasure] = "region:treasure",
        [TaskCriteria.TakeWild] = "region:building",
        [TaskCriteria.BeatGuards] = "region:resource:level",
        [TaskCriteria.SailToHouse] = "trade house",
    };

    readonly string[] names = formats.GetValueOrDefault(criteria)?.Split(':') ?? [];
    readonly string[] parts = info.Split(':');

    /// <summary>One of <see cref="TaskCriteria"/>.</summary>
    public int Criteria => criteria;

    /// <summary>The whole column.</summary>
    public string Text => info;

    /// <summary>Returns a part. If the column has fewer parts than names, the first ones are missing.</summary>
    public string this[string name] => parts.ElementAtOrDefault(IndexOf(name) - names.Length + parts.Length) ?? "";

    int IndexOf(string name) =>
        Array.IndexOf(names, name) is >= 0 and var index
            ? index
            : throw new ArgumentException($"Tasks of type {criteria} have no detail \"{name}\".");

    public int Number(string name) => Numbers.Read(this[name]);

    /// <summary>Returns whether a part allows anything, such as any hero or any kind of land.</summary>
    public bool IsAny(string name) => this[name] is "" or Any;
}
