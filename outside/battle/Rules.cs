using System.Text.Json;
using System.Text.Json.Serialization;

namespace Outside.Battle;

// The records in this file are rows of the ten texts with the rules. Lengths are in thousandths of a unit, times in
// milliseconds, and shares in percent, except for HitBase and WoundedShare, which are in thousandths.

/// <summary>
/// The place where a team starts: x towards the enemy, z sideways, in the same direction for both armies.
/// </summary>
public sealed record Station(int Pos, int X, int Z, int Delay);

public sealed record Formation(int Id, Station[] Stations);

/// <summary>The effect of a formation on all teams in it.</summary>
public sealed record Bonus(int Formation, EffectKind Kind, int Strength);

/// <summary>A kind of soldiers.</summary>
/// <param name="Targets">The number of figures that one shot can hit: the target and others near it.</param>
/// <param name="Blast">The largest distance between the target and the other figures that a shot hits.</param>
public sealed record SoldierKind(
    int SubType,
    int Type,
    int SubClass,
    int ActorType,
    int Spacing,
    int Radius,
    int Targets = 1,
    int Blast = 0
);

/// <summary>Special abilities of a kind of soldiers, in percent and milliseconds.</summary>
/// <param name="Charge">Additional damage of a blow after a run.</param>
/// <param name="Daze">How long a charge stuns the enemy.</param>
/// <param name="Cover">Reduction of the damage from shots.</param>
/// <param name="Pierce">The part of the enemy's defence that these soldiers ignore.</param>
/// <param name="ShootsRiding">Whether they can shoot while moving.</param>
/// <param name="Flies">Whether they fly. Until they begin to land, only soldiers who can shoot attack them.</param>
public sealed record Trait(
    int ActorType,
    int Charge = 0,
    int Daze = 0,
    int Cover = 0,
    int Pierce = 0,
    int Critical = 0,
    bool ShootsRiding = false,
    bool Flies = false
);

/// <summary>
/// The type of soldiers that flying soldiers turn into when they land. They land when they have no ammunition left, or
/// <paramref name="After"/> milliseconds after the battle began.
/// </summary>
/// <param name="Landing">How long the landing takes, in milliseconds.</param>
/// <param name="To">The <see cref="SoldierKind.SubType"/> of the soldiers on the ground.</param>
public sealed record ModelChange(int SubType, int After, int Landing, int To);

/// <summary>
/// The number of figures for a team with at least <paramref name="From"/> soldiers. If several rows fit, the one with
/// the highest <paramref name="From"/> counts.
/// </summary>
public sealed record FigureCount(int ActorType, int From, int Figures);

public sealed record Advantage(int Attacker, int Defender, int Percent);

/// <param name="Id">The number of a ground, or 100 * (climate + 1) for a climate.</param>
public sealed record Terrain(int Id, int SoldierType, int SpeedPercent, int AttackPercent);

/// <summary>
/// The settings of all battles, such as speed and damage, and the tables of advantages, terrains, traits and bonuses.
/// </summary>
/// <param name="SpeedScale">How far a soldier with the speed 1 walks in a second.</param>
/// <param name="RangeScale">How far a weapon with the range 1 reaches.</param>
/// <param name="DamageScale">The damage that a soldier with average values does in a second, in hundred-thousandths of
/// a soldier. With 4000, it takes 25 seconds to defeat an equal opponent.</param>
/// <param name="LuckPercent">By how much luck can raise or lower the damage of a side.</param>
public sealed record BattleFactors(
    int StartDistance,
    int SpeedScale,
    int RangeScale,
    int DamageScale,
    int HitBase,
    int CriticalPercent,
    int WoundedShare,
    int LuckPercent,
    int TimeLimit,
    Advantage[] Advantages,
    Terrain[] Terrains,
    Trait[] Traits,
    Bonus[] Bonuses
);

/// <summary>The ten texts that contain the rules.</summary>
enum RuleText
{
    Formations,
    Soldiers,
    Figures,
    Skills,
    SkillConditions,
    Effects,
    EffectClasses,
    Battle,
    EffectConditions,
    ModelChanges,
}

/// <summary>
/// The rules of battles, read from the JSON texts that were loaded. They never change: loading another text creates new
/// rules.
/// </summary>
sealed record Rules
{
    const int DefaultFigures = 9;
    const int FullPercent = 100;

    static readonly JsonSerializerOptions options = new()
    {
        PropertyNameCaseInsensitive = true,
        Converters = { new JsonStringEnumConverter(null, allowIntegerValues: false) },
    };
    static readonly SoldierKind unknownSoldiers = new(
        SubType: 0,
        Type: 0,
        SubClass: 0,
        ActorType: 0,
        Spacing: 330,
        Radius: 100
    );

    static readonly Trait noTrait = new(ActorType: 0);

    uint hash;

    public string?[] Sources { get; init; } = new string?[Enum.GetValues<RuleText>().Length];
    public Dictionary<int, Formation> Formations { get; init; } = [];
    public Dictionary<int, SoldierKind> Soldiers { get; init; } = [];
    public FigureCount[] Figures { get; init; } = [];
    public Dictionary<int, Skill> Skills { get; init; } = [];
    public Dictionary<int, SkillCondition> SkillConditions { get; init; } = [];
    public Dictionary<int, SkillEffect> Effects { get; init; } = [];
    public Dictionary<int, EffectClass> Classes { get; init; } = [];
    public Dictionary<int, EffectCondition> EffectConditions { get; init; } = [];
    public Dictionary<int, ModelChange> Changes { get; init; } = [];
    public BattleFactors Factors { get; init; } =
        new(
            StartDistance: 3000,
            SpeedScale: 10,
            RangeScale: 300,
            DamageScale: 1000,
            HitBase: 0,
            CriticalPercent: 150,
            WoundedShare: 300,
            LuckPercent: 0,
            TimeLimit: 60_000,
            Advantages: [],
            Terrains: [],
            Traits: [],
            Bonuses: []
        );

    /// <summary>Returns the rules with this text replaced, or null if it can't be parsed.</summary>
    public Rules? With(RuleText text, string source)
    {
        var sources = (string?[])Sources.Clone();
        sources[(int)text] = source;
        var rules = this with { Sources = sources, hash = 0 };
        try
        {
            return rules.Replace(text, source);
        }
        catch (Exception e) when (e is JsonException or ArgumentException or NullReferenceException)
        {
            return null;
        }
    }

    Rules? Replace(RuleText text, string source) =>
        text switch
        {
            RuleText.Formations => this with { Formations = ReadFormations(source) },
            RuleText.Soldiers => this with
            {
                Soldiers = Read<SoldierKind>(source).ToDictionary(static row => row.SubType),
            },
            RuleText.Figures => this with { Figures = Read<FigureCount>(source) },
            RuleText.Battle
                when Read<BattleFactors>(source)
                    is [
                        { Advantages: not null, Terrains: not null, Traits: not null, Bonuses: not null } factors,
                        ..,
                    ] => this with
            {
                Factors = factors,
            },
            RuleText.Battle => null,
            RuleText.Skills => this with
            {
                Skills = CheckRows(Read<Skill>(source), static row =>
                        row is { Conditions: not null, Effects: not null }
                    )
                    .ToDictionary(static row => row.Id),
            },
            RuleText.SkillConditions => this with
            {
                SkillConditions = Read<SkillCondition>(source).ToDictionary(static row => row.Id),
            },
            RuleText.Effects => this with
            {
                Effects = CheckRows(Read<SkillEffect>(source), static row => row.Conditions is not null)
                    .ToDictionary(static row => row.Id),
            },
            RuleText.EffectClasses => this with
            {
                Classes = Read<EffectClass>(source).ToDictionary(static row => row.Class),
            },
            RuleText.EffectConditions => this with
            {
                EffectConditions = Read<EffectCondition>(source).ToDictionary(static row => row.Id),
            },
            _ => this with { Changes = Read<ModelChange>(source).ToDictionary(static row => row.SubType) },
        };

    static Dictionary<int, Formation> ReadFormations(string source)
    {
        var rows = Read<Formation>(source);
        if (Array.Exists(rows, static row => row.Stations.Length == 0))
            throw new JsonException();
        return rows.ToDictionary(static row => row.Id);
    }

    static T[] CheckRows<T>(T[] rows, Predicate<T> isComplete) =>
        Array.TrueForAll(rows, isComplete) ? rows : throw new JsonException();

    static T[] Read<T>(string source) => JsonSerializer.Deserialize<T[]>(source, options) ?? throw new JsonException();

    public SoldierKind SoldierOf(int subType) => Soldiers.GetValueOrDefault(subType) ?? unknownSoldiers;

    /// <summary>
    /// Returns where a team starts. If the rules don't say it, the teams stand side by side and set out immediately.
    /// </summary>
    public Station StationOf(int formation, int position) =>
        Formations.GetValueOrDefault(formation)?.Stations.FirstOrDefault(station => station.Pos == position)
        ?? new(position, X: 0, Z: (position - 2) * 1000, Delay: 0);

    /// <summary>Returns how many figures a team with this number of soldiers has.</summary>
    public int FiguresOf(int actorType, int soldiers)
    {
        var row = Figures
            .Where(row => row.ActorType == actorType && row.From <= soldiers)
            .MaxBy(static row => row.From);
        return Math.Clamp(row?.Figures ?? DefaultFigures, 1, Math.Max(1, soldiers));
    }

    /// <summary>
    /// Returns the damage of one type of soldiers against another in percent. Figures call this in each step, so it is
    /// a plain loop, which allocates nothing.
    /// </summary>
    public int AdvantageOf(int attacker, int defender)
    {
        foreach (var row in Factors.Advantages)
            if (row.Attacker == attacker && row.Defender == defender)
                return row.Percent;
        return FullPercent;
    }

    /// <summary>Returns how ground and climate change speed and attack of soldiers of this type.</summary>
    public (int Speed, int Attack) TerrainOf(uint terrain, int soldierType)
    {
        const int climates = 100;
        var speed = FullPercent;
        var attack = FullPercent;
        foreach (var row in Factors.Terrains)
            if (
                row.SoldierType == soldierType
                && (row.Id == terrain % climates || row.Id == terrain / climates * climates)
            )
                (speed, attack) = (speed * row.SpeedPercent / FullPercent, attack * row.AttackPercent / FullPercent);
        return (speed, attack);
    }

    public Trait TraitOf(int actorType) => Array.Find(Factors.Traits, row => row.ActorType == actorType) ?? noTrait;

    /// <summary>A checksum of the texts (FNV-1a), which is the same on every machine.</summary>
    public uint Hash
    {
        get
        {
            if (hash != 0)
                return hash;
            var sum = 2166136261u;
            foreach (var source in Sources)
            foreach (var letter in (source ?? "") + '\n')
                sum = (sum ^ letter) * 16777619u;
            return hash = sum;
        }
    }
}
