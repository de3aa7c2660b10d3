using System.Text.Json;
using System.Text.Json.Serialization;

namespace Outside.Battle;

// The rows of the ten texts. Lengths are in thousandths of a unit, shares in thousandths, times in milliseconds.

/// <summary>Where a team of an army begins: x towards the enemy, z to its left.</summary>
public sealed record Station(int Pos, int X, int Z, int Delay);
public sealed record Formation(int Id, Station[] Stations);
/// <summary>What a formation does for all who stand in it.</summary>
public sealed record Bonus(int Formation, EffectKind Kind, int Strength);
/// <param name="Targets">How many figures one of its shots can hit, those near the target first.</param>
/// <param name="Blast">How near they must be.</param>
public sealed record SoldierKind(int SubType, int Type, int SubClass, int ActorType, int Spacing, int Radius, int Targets = 1, int Blast = 0);
/// <summary>What soldiers of a kind can do that others can't, in percent and milliseconds.</summary>
/// <param name="Charge">More damage for a blow after a run.</param>
/// <param name="Daze">For how long a charge stuns whom it hits.</param>
/// <param name="Cover">Less damage from shots.</param>
/// <param name="Pierce">Of the enemy's defence does nothing against them.</param>
/// <param name="ShootsRiding">They do not stand still for it.</param>
/// <param name="Flies">Only shots reach them, until they land.</param>
public sealed record Trait(int ActorType, int Charge = 0, int Daze = 0, int Cover = 0, int Pierce = 0, int Critical = 0,
    bool ShootsRiding = false, bool Flies = false);
/// <summary>They land when they have nothing left to throw, or after so long, and go on as others.</summary>
public sealed record ModelChange(int SubType, int After, int Landing, int To);
/// <summary>How many figures a team of so many soldiers has. The row with the highest number that it reaches holds.</summary>
public sealed record FigureCount(int ActorType, int From, int Figures);
public sealed record Advantage(int Attacker, int Defender, int Percent);
/// <param name="Id">What covers the ground, or a hundred more than a climate's number times a hundred.</param>
public sealed record Terrain(int Id, int SoldierType, int SpeedPercent, int AttackPercent);

/// <summary>All factors of the fight.</summary>
public sealed record BattleFactors(int StartDistance, int SpeedScale, int RangeScale, int DamageScale, int HitBase, int CriticalPercent,
    int WoundedShare, int LuckPercent, int TimeLimit, Advantage[] Advantages, Terrain[] Terrains, Trait[] Traits, Bonus[] Bonuses);

/// <summary>One state of the ten texts. It never changes: a text that is loaded makes a new one.</summary>
sealed record Rules
{
    public const int Texts = 10;
    const int FormationText = 0, SoldierText = 1, FiguresText = 2, SkillText = 3, SkillConditionText = 4, EffectText = 5, ClassText = 6, BattleText = 7,
        EffectConditionText = 8;
    const int FiguresOfUnknown = 9, Same = 100;

    static readonly JsonSerializerOptions options =
        new() { PropertyNameCaseInsensitive = true, Converters = { new JsonStringEnumConverter(null, allowIntegerValues: false) } };
    static readonly SoldierKind unknown = new(0, 0, 0, 0, 330, 100);

    public string?[] Sources { get; init; } = new string?[Texts];
    public Dictionary<int, Formation> Formations { get; init; } = [];
    public Dictionary<int, SoldierKind> Soldiers { get; init; } = [];
    public FigureCount[] Figures { get; init; } = [];
    public Dictionary<int, Skill> Skills { get; init; } = [];
    public Dictionary<int, SkillCondition> SkillConditions { get; init; } = [];
    public Dictionary<int, SkillEffect> Effects { get; init; } = [];
    public Dictionary<int, EffectClass> Classes { get; init; } = [];
    public Dictionary<int, EffectCondition> EffectConditions { get; init; } = [];
    public Dictionary<int, ModelChange> Changes { get; init; } = [];
    public BattleFactors Factors { get; init; } = new(3000, 10, 300, 1000, 0, 150, 300, 0, 60_000, [], [], [], []);

    /// <summary>The rules with this text in its place; null when it can't be read.</summary>
    public Rules? With(int text, string? source)
    {
        var sources = (string?[])Sources.Clone();
        sources[text] = source;
        var rules = this with { Sources = sources, hash = 0 };
        if (source is null) return rules;
        try
        {
            return text switch
            {
                FormationText => rules with { Formations = ReadFormations(source) },
                SoldierText => rules with { Soldiers = Read<SoldierKind>(source).ToDictionary(static row => row.SubType) },
                FiguresText => rules with { Figures = Read<FigureCount>(source) },
                BattleText when Read<BattleFactors>(source) is [{ Advantages: not null, Terrains: not null, Traits: not null, Bonuses: not null } factors,
                    ..] => rules with { Factors = factors },
                BattleText => null,
                SkillText => rules with { Skills = Whole(Read<Skill>(source), static row => row is { Conditions: not null, Effects: not null })
                    .ToDictionary(static row => row.Id) },
                SkillConditionText => rules with { SkillConditions = Read<SkillCondition>(source).ToDictionary(static row => row.Id) },
                EffectText => rules with { Effects = Whole(Read<SkillEffect>(source), static row => row.Conditions is not null)
                    .ToDictionary(static row => row.Id) },
                ClassText => rules with { Classes = Read<EffectClass>(source).ToDictionary(static row => row.Class) },
                EffectConditionText => rules with { EffectConditions = Read<EffectCondition>(source).ToDictionary(static row => row.Id) },
                _ => rules with { Changes = Read<ModelChange>(source).ToDictionary(static row => row.SubType) },
            };
        }
        catch (Exception e) when (e is JsonException or ArgumentException or NullReferenceException) { return null; }
    }

    static Dictionary<int, Formation> ReadFormations(string source)
    {
        var rows = Read<Formation>(source);
        if (Array.Exists(rows, static row => row.Stations.Length == 0)) throw new JsonException();
        return rows.ToDictionary(static row => row.Id);
    }

    static T[] Whole<T>(T[] rows, Predicate<T> whole) => Array.TrueForAll(rows, whole) ? rows : throw new JsonException();

    static T[] Read<T>(string source) => JsonSerializer.Deserialize<T[]>(source, options) ?? throw new JsonException();

    public SoldierKind SoldierOf(int subType) => Soldiers.GetValueOrDefault(subType) ?? unknown;

    public Station StationOf(int formation, int place) =>
        Formations.GetValueOrDefault(formation)?.Stations.FirstOrDefault(station => station.Pos == place) ?? new(place, 0, (place - 2) * 1000, 0);

    public int FiguresOf(int actorType, int soldiers)
    {
        var row = Figures.Where(row => row.ActorType == actorType && row.From <= soldiers).MaxBy(static row => row.From);
        return Math.Clamp(row?.Figures ?? FiguresOfUnknown, 1, Math.Max(1, soldiers));
    }

    // Each figure asks these in each step: plain loops allocate nothing.
    public int AdvantageOf(int attacker, int defender)
    {
        foreach (var row in Factors.Advantages) if (row.Attacker == attacker && row.Defender == defender) return row.Percent;
        return Same;
    }

    /// <summary>How ground and climate change what soldiers of this type do.</summary>
    public (int Speed, int Attack) TerrainOf(uint terrain, int soldierType)
    {
        const int climates = 100;
        var (speed, attack) = (Same, Same);
        foreach (var row in Factors.Terrains)
            if (row.SoldierType == soldierType && (row.Id == terrain % climates || row.Id == terrain / climates * climates))
                (speed, attack) = (speed * row.SpeedPercent / Same, attack * row.AttackPercent / Same);
        return (speed, attack);
    }

    public Trait TraitOf(int actorType) => Array.Find(Factors.Traits, row => row.ActorType == actorType) ?? plain;
    static readonly Trait plain = new(0);

    /// <summary>The same texts give the same number on each machine.</summary>
    public uint Hash
    {
        get
        {
            if (hash != 0) return hash;
            var sum = 2166136261u;
            foreach (var source in Sources)
                foreach (var letter in (source ?? "") + '\n') sum = (sum ^ letter) * 16777619u;
            return hash = sum;
        }
    }
    uint hash;
}
