using System.Globalization;
using System.Text.Json;
using Common;
using Outside.Battle;
using Server.World;

namespace Server.Holdings;

/// <summary>How a battle ended.</summary>
/// <param name="Result">0 nobody won, 1 the attacker, 2 the defender, 3 everybody fell, 4 nobody was there to fight with.</param>
/// <param name="Text">All of it, as the battle library writes it and readers of reports expect it.</param>
public sealed record BattleOutcome(int Result, string Text)
{
    public const int Unopposed = 4;
    const int AttackerWon = 1, DefenderWon = 2, FirstDefender = 5;

    /// <summary>Nobody was there to fight with.</summary>
    public static BattleOutcome NoFight(string attacker) =>
        new(Unopposed, """{"result":4,"army":[{"team":[]},{"team":[]}]}""") { Attacker = attacker, Defender = """{"formation":0,"teams":[]}""" };

    /// <summary>By the place of the team: the attacker's from 0, the defender's from 5 on.</summary>
    readonly Dictionary<int, int> living = Read(Text, "soldierCount"), wounded = Read(Text, "wounderSoldierCountSum");

    /// <summary>The armies as they came. Whoever has them, the seed and the rules can let them fight again.</summary>
    public string Attacker { get; init; } = "";
    public string Defender { get; init; } = "";
    public uint Terrain { get; init; }

    public bool Won => Result == AttackerWon;
    public bool Lost => Result == DefenderWon;

    /// <summary>Soldiers of a team who still stand, by its place in its army.</summary>
    public int Living(int armyPos, bool defended = false) => living.GetValueOrDefault(armyPos + (defended ? FirstDefender : 0));
    /// <summary>Those of its fallen soldiers who will live.</summary>
    public int Wounded(int armyPos, bool defended = false) => wounded.GetValueOrDefault(armyPos + (defended ? FirstDefender : 0));
    public int LivingAttackers => living.Sum(static team => team.Key < FirstDefender ? team.Value : 0);
    public int LivingDefenders => living.Values.Sum() - LivingAttackers;

    static Dictionary<int, int> Read(string text, string what)
    {
        using var json = JsonDocument.Parse(text);
        return json.RootElement.GetProperty("army").EnumerateArray().SelectMany(static army => army.GetProperty("team").EnumerateArray())
            .ToDictionary(static team => team.GetProperty("armyPos").GetInt32(), team => team.GetProperty(what).GetInt32());
    }
}

/// <summary>Lets two armies fight, by the rules that clients have as well.</summary>
public static class Battles
{
    const string Folder = "Battle/Config", Mesh = "Battle/NavMesh/all_tiles_navmesh.bytes";
    /// <summary>Milliseconds that the fight goes on at once.</summary>
    public const int StepTime = 100;
    const int FirstDefender = 5;
    /// <summary>Chances are written as parts of 1 in the tables, and of a thousand for a battle.</summary>
    const int Chances = 1000, Percent = 10;
    const uint Climates = 100;

    static readonly Lazy<(BattleSim Library, byte[] Mesh)> ready = new(static () =>
    {
        var library = new BattleSim();
        foreach (var name in BattleTexts.Names)
        {
            var text = File.ReadAllText(Path.Combine(DataFolder.Path ?? "", Folder, name + ".json"));
            if (!BattleTexts.Load(library, name, text)) throw new InvalidOperationException($"the battle rules \"{name}\" can't be read");
        }
        return (library, File.ReadAllBytes(Path.Combine(DataFolder.Path ?? "", Mesh)));
    });

    /// <summary>Clients with the same one come to the same end.</summary>
    public static string Version => ready.Value.Library.NativeGetVersionInfo();

    /// <param name="terrain">What the fight is on: see <see cref="TerrainAt"/>.</param>
    public static BattleOutcome Fight(string attacker, string defender, uint seed, uint terrain = 0)
    {
        var (library, mesh) = ready.Value;
        var battle = library.NativeCrateBackgroundBattle(mesh, terrain, seed, "0");
        try
        {
            if (!library.NativeBattleInitByJson(battle, attacker, defender)) throw new InvalidOperationException("the battle library refuses an army");
            library.NativeBattlePassiveSkillStage(battle);
            library.NativeBattleCommandSkillStage(battle);
            while (!library.NativeIsBattleEnd(battle)) library.NativeUpdate(battle, StepTime);
            return new(library.NativeGetBattleResultInt(battle), library.NativeGetBattleResult(battle)) { Attacker = attacker,
                Defender = defender, Terrain = terrain };
        }
        finally { library.NativeBattleDestory(battle); }
    }

    /// <summary>Ground and climate of a place in one number: a hundred for the first climate, two for the next, and what covers the ground.</summary>
    public static uint TerrainAt(LocalServer server, int x, int y) =>
        server.Places.LandAt(x, y) is var (climate, ground) ? ((uint)climate + 1) * Climates + (uint)ground : 0;
    public static (int Climate, int Ground)? LandOf(uint terrain) => terrain < Climates ? null : ((int)(terrain / Climates) - 1, (int)(terrain % Climates));

    /// <summary>A player's army, as the battle library reads it.</summary>
    /// <param name="soldiers">How many of a hero's soldiers fight, when it aren't all; with none he stays away.</param>
    /// <param name="more">How much better it attacks, or defends, in percent.</param>
    /// <param name="level">Which its heroes have for this fight; 0 for their own.</param>
    public static string ArmyOf(Player player, Thing army, bool defends = false, Func<Thing, int>? soldiers = null, int more = 0, int level = 0)
    {
        const float all = 100;
        return Write(army.Int("Formation"), Armies.HeroesOf(player, army).Where(hero => soldiers is null || soldiers(hero) > 0).Select(hero =>
            Team(Armies.PlaceOf(hero) + (defends ? FirstDefender : 0), hero.Text("Config"), hero.Int("SoldierLvType"),
                soldiers?.Invoke(hero) ?? hero.Int("SoldierCount"),
                ValueOf(hero, "Atk", !defends), ValueOf(hero, "Def", defends), hero.Text("Skill"), hero)));

        float ValueOf(Thing hero, string value, bool isBetter) => Heroes.ValueAt(hero, value, level) * (isBetter ? all + more : all) / all;
    }

    /// <summary>One that the game puts up, as the defender.</summary>
    /// <param name="more">With so many times its soldiers.</param>
    public static string ArmyOf(PlainRow npcArmy, float more = 1) => Write(npcArmy.Int("FormationID"), npcArmy.Inner.Select(hero =>
    {
        var card = GameTables.Get("Hero").Find("ID", hero["Config"])!;
        var level = hero.Int("Level");
        var (attack, defence) = (Heroes.ValueAt(card, "Atk", level), Heroes.ValueAt(card, "Def", level));
        return Team(FirstDefender + hero.Int("FormationPos"), hero["Config"], Soldiers.OfGuard(hero), Soldiers.CountOf(hero, more),
            attack, defence, SkillOf(hero, card));
    }));

    /// <summary>A hero of such an army may have learnt more than his card says.</summary>
    static string SkillOf(PlainRow hero, PlainRow card) =>
        GameTables.Get("CustomRecHero").Find("CustomRecIndex", hero["ReloadRec"])?["Skill_rec"].Split(',') is [var id, var level]
            ? $"{(id == "#" ? card["Skill"].Split(':')[0] : id)}:{level}" : card["Skill"];

    static string Write(int formation, IEnumerable<object> teams) => JsonSerializer.Serialize(new { formation, teams });

    /// <param name="hero">Makes his soldiers better, if a player has him.</param>
    static object Team(int armyPos, string config, int soldierLevelType, int soldierCount, float attack, float defence, string skill, Thing? hero = null)
    {
        var soldiers = Soldiers.LevelOf(soldierLevelType);
        return new
        {
            armyPos,
            config,
            soldierCount,
            atk = (int)(attack + soldiers.Float("SubAttack") + Added("SubAttackAdd")),
            def = (int)(defence + soldiers.Float("SubDef") + Added("SubDefAdd")),
            speed = soldiers.Float("SubSpeed"),
            hit = ChanceOf(soldiers.Float("SubHitInit"), "SubHitAdd"),
            dodge = ChanceOf(soldiers.Float("SubDodgeInit"), "SubDodgeAdd"),
            crit = ChanceOf(soldiers.Float("SubCritInit"), "SubCritAdd"),
            critDef = ChanceOf(soldiers.Float("SubCritDefInit"), "SubCritDefAdd"),
            soldierType = Soldiers.ClassOf(soldierLevelType),
            subSoldierType = soldiers.Int("SubType"),
            ammoAmount = soldiers.Int("SubAmmoAmount"),
            attackSpeedRemote = soldiers.Int("SubRemoteAtkSpeed"),
            attackRangeRemote = soldiers.Float("SubRemoteAtkDis"),
            commonAtkRemote = soldiers.Int("SubRemoteAtk"),
            attackSpeedMelee = soldiers.Int("SubMeleeAtkSpeed"),
            attackRangeMelee = soldiers.Float("SubMeleeAtkDis"),
            commonAtkMelee = soldiers.Int("SubMeleeAtk"),
            // Who leads nobody stands aside, and helps nobody either.
            skills = soldierCount > 0 && skill.Split(':') is [var id, var level] && int.TryParse(id, out var skillId)
                ? [new { skillId, level = int.Parse(level, CultureInfo.InvariantCulture) }] : Array.Empty<object>(),
            woundedShare = (GameTables.Get("Hero").Find("ID", config)?.Int("WounderRateBase") ?? 0) * Percent,
        };

        int ChanceOf(float own, string added) => (int)MathF.Round((own + Added(added)) * Chances);
        float Added(string name) => hero is null ? 0 : (float)hero[name];
    }
}
