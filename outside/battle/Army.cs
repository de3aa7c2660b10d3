using System.Text.Json;

namespace Outside.Battle;

/// <summary>
/// One team of an army at the start of a battle. Its speed and ranges are in ten-thousandths, and
/// <see cref="BattleFactors"/> says how far the soldiers get with them.
/// </summary>
sealed record TeamData(int ArmyPos, int Soldiers, int SoldierType, int SubSoldierType)
{
    public int Attack { get; init; }
    public int Defence { get; init; }
    public long Speed { get; init; }
    public int Hit { get; init; }
    public int Dodge { get; init; }
    public int Critical { get; init; }

    /// <summary>The reduction of the enemy's chance of critical hits, in thousandths.</summary>
    public int Steadiness { get; init; }

    public int Ammunition { get; init; }
    public required Weapon Remote { get; init; }
    public required Weapon Melee { get; init; }
    public SkillData[] Skills { get; init; } = [];

    /// <summary>
    /// How many of the team's fallen soldiers are only wounded, in thousandths; 0 to use the value of the rules.
    /// </summary>
    public int WoundedShare { get; init; }
}

/// <summary>A skill of the team's hero.</summary>
sealed record SkillData(int Id, int Level);

/// <summary>How a team attacks, either from a distance or hand to hand.</summary>
/// <param name="Pause">Milliseconds between two blows, at the normal attack speed.</param>
sealed record Weapon(int Pause, long Range, int Strength);

/// <summary>An army at the start of a battle, read from the JSON text that the caller of the library passes.</summary>
sealed record ArmyData(int Formation, TeamData[] Teams)
{
    const int MaxTeams = 5;
    const int MaxSoldiers = 1_000_000;
    const int MaxValue = 100_000;
    const int MinPause = 50;
    const int WholeOfTenThousandths = 10_000;
    const int MaxSkills = 8;
    const int MaxType = 2;
    const int MaxLevel = 100;
    const int Thousandths = 1000;

    /// <summary>
    /// Parses an army. Returns null if it is invalid, for example with two teams at one place, or has no soldiers.
    /// </summary>
    public static ArmyData? Read(string? json)
    {
        if (json is null)
            return null;
        try
        {
            using var document = JsonDocument.Parse(json);
            if (!document.RootElement.TryGetProperty("teams", out var list) || list.ValueKind != JsonValueKind.Array)
                return null;
            if (list.GetArrayLength() > MaxTeams)
                return null;
            TeamData[] teams = [.. list.EnumerateArray().Select(ReadTeam)];
            if (teams.Sum(static team => team.Soldiers) == 0)
                return null;
            var positions = teams.DistinctBy(static team => team.ArmyPos % MaxTeams).Count();
            return positions == teams.Length ? new(WholeNumber(document.RootElement, "formation"), teams) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    static TeamData ReadTeam(JsonElement team)
    {
        var position = Math.Clamp(WholeNumber(team, "armyPos"), 0, MaxTeams * 2 - 1);
        var soldiers = Math.Clamp(WholeNumber(team, "soldierCount"), 0, MaxSoldiers);
        return new(
            position,
            soldiers,
            Math.Clamp(WholeNumber(team, "soldierType"), 0, MaxType),
            WholeNumber(team, "subSoldierType")
        )
        {
            Attack = Value(team, "atk"),
            Defence = Value(team, "def"),
            Speed = Math.Clamp(Number(team, "speed"), 0, MaxValue * WholeOfTenThousandths),
            Hit = Value(team, "hit"),
            Dodge = Value(team, "dodge"),
            Critical = Value(team, "crit"),
            Steadiness = Value(team, "critDef"),
            Ammunition = Value(team, "ammoAmount"),
            Remote = ReadWeapon(team, "Remote"),
            Melee = ReadWeapon(team, "Melee"),
            Skills = ReadSkills(team),
            WoundedShare = Math.Clamp(WholeNumber(team, "woundedShare"), 0, Thousandths),
        };
    }

    static SkillData[] ReadSkills(JsonElement team)
    {
        if (!team.TryGetProperty("skills", out var list) || list.ValueKind != JsonValueKind.Array)
            return [];
        return
        [
            .. list.EnumerateArray()
                .Take(MaxSkills)
                .Select(static skill => new SkillData(
                    WholeNumber(skill, "skillId"),
                    Math.Clamp(WholeNumber(skill, "level"), 1, MaxLevel)
                )),
        ];
    }

    static Weapon ReadWeapon(JsonElement team, string kind)
    {
        var pause = Math.Max(MinPause, Value(team, "attackSpeed" + kind));
        var range = Math.Clamp(Number(team, "attackRange" + kind), 0, MaxValue * (long)WholeOfTenThousandths);
        return new(pause, range, Value(team, "commonAtk" + kind));
    }

    /// <summary>Returns a whole number from 0 to <see cref="MaxValue"/>.</summary>
    static int Value(JsonElement from, string key) => Math.Clamp(WholeNumber(from, key), 0, MaxValue);

    static int WholeNumber(JsonElement from, string key) => (int)(Number(from, key) / WholeOfTenThousandths);

    /// <summary>Returns a number, or a text that contains one, in ten-thousandths.</summary>
    static long Number(JsonElement from, string key)
    {
        if (!from.TryGetProperty(key, out var value))
            return 0;
        return Fixed.TenThousandths(value.ValueKind == JsonValueKind.String ? value.GetString() : value.GetRawText());
    }
}
