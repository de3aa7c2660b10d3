using System.Text.Json;
using Outside.Battle;

/// <summary>Made-up armies, and battles between them under the rules that the game ships with.</summary>
static class TestBattles
{
    public const int Foot = (int)SoldierClass.Infantry;
    public const int Riders = (int)SoldierClass.Cavalry;
    public const int Archers = (int)SoldierClass.Archers;

    public const int NoSkill = 0;
    public const int FirstFormation = 1;

    /// <summary>The usual length of a step.</summary>
    public const int StepMilliseconds = 100;

    /// <summary>The shape of an open battlefield.</summary>
    public static readonly byte[] Field = File.ReadAllBytes(
        Path.Combine(DataFolder.Path!, "Battle/NavMesh/all_tiles_navmesh.bytes")
    );

    /// <summary>Returns the battle library with the game's rules.</summary>
    public static BattleSim NewLibrary()
    {
        var library = new BattleSim();
        foreach (var name in BattleTexts.Names)
            Assert.True(
                BattleTexts.Load(
                    library,
                    name,
                    File.ReadAllText(Path.Combine(DataFolder.Path!, "Battle/Config", name + ".json"))
                )
            );
        return library;
    }

    /// <summary>Returns an army with a hero for each of these types of soldiers.</summary>
    /// <param name="soldiers">The number of soldiers of each hero.</param>
    public static string Army(int soldiers, params ReadOnlySpan<int> types) =>
        ArmyWith(NoSkill, soldiers, FirstFormation, types);

    /// <summary>Returns an army whose first hero has a skill.</summary>
    public static string ArmyWith(int skill, int soldiers, int formation, params ReadOnlySpan<int> types) =>
        JsonSerializer.Serialize(
            new
            {
                formation,
                teams = types
                    .ToArray()
                    .Select(
                        (type, place) =>
                            new
                            {
                                armyPos = place,
                                atk = 70,
                                def = 70,
                                speed = type == Riders ? "110" : "60.5",
                                hit = 900,
                                dodge = 50,
                                crit = 50,
                                soldierCount = soldiers,
                                soldierType = type,
                                subSoldierType = type * 10 + 11,
                                ammoAmount = type == Archers ? 30 : 0,
                                attackSpeedRemote = 1200,
                                attackRangeRemote = 8.0,
                                commonAtkRemote = 13,
                                attackSpeedMelee = 1000,
                                attackRangeMelee = 1,
                                commonAtkMelee = type == Archers ? 4 : 11,
                                config = "Hero3001",
                                skills = skill != NoSkill && place == 0
                                    ? [new { skillId = skill, level = 5 }]
                                    : Array.Empty<object>(),
                            }
                    ),
            }
        );

    /// <summary>Computes a battle to its end. Returns its result, its length, and the report of the library.</summary>
    /// <param name="milliseconds">The length of a step.</param>
    /// <param name="watched">Whether the library reports each event, as for a player who watches the battle.</param>
    public static (BattleResult Result, int Steps, string Text) Compute(
        BattleSim library,
        string attacker,
        string defender,
        uint seed,
        int milliseconds = StepMilliseconds,
        bool watched = false,
        uint terrain = 0
    )
    {
        var battle = watched
            ? library.NativeCrateBattle(Field, terrain, seed, "")
            : library.NativeCrateBackgroundBattle(Field, terrain, seed, "");
        Assert.True(library.NativeBattleInitByJson(battle, attacker, defender));
        library.NativeBattlePassiveSkillStage(battle);
        library.NativeBattleCommandSkillStage(battle);
        var steps = 0;
        for (; !library.NativeIsBattleEnd(battle); steps++)
            library.NativeUpdate(battle, milliseconds);
        var result = (
            (BattleResult)library.NativeGetBattleResultInt(battle),
            steps,
            library.NativeGetBattleResult(battle)
        );
        library.NativeBattleDestory(battle);
        return result;
    }

    /// <summary>
    /// Returns how many more soldiers than the enemy the attackers have left, summed over many battles.
    /// </summary>
    public static long Balance(BattleSim library, string attacker, string defender) =>
        Enumerable
            .Range(0, 40)
            .AsParallel()
            .Sum(seed =>
            {
                using var report = JsonDocument.Parse(Compute(library, attacker, defender, (uint)seed).Text);
                var left = report
                    .RootElement.GetProperty("army")
                    .EnumerateArray()
                    .Select(static army =>
                        army.GetProperty("team")
                            .EnumerateArray()
                            .Sum(static team => team.GetProperty("soldierCount").GetInt64())
                    )
                    .ToArray();
                return left[0] - left[1];
            });
}
