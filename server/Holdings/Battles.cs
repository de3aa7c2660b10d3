using System.Text.Json;
using Common;
using Outside.Battle;
using Server.World;

namespace Server.Features;

/// <summary>Lets two armies fight, by the rules that clients have as well.</summary>
public static class Battles
{
    const string Folder = "Battle/Config", Mesh = "Battle/NavMesh/all_tiles_navmesh.bytes";
    const int StepTime = 100, AttackerWon = 1, FirstDefender = 5;
    /// <summary>Chances are written as parts of 1 in the tables, and of a thousand for a battle.</summary>
    const int Chances = 1000;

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

    /// <summary>Whether the attacker won.</summary>
    public static bool Fight(string attacker, string defender, uint seed)
    {
        var (library, mesh) = ready.Value;
        var battle = library.NativeCrateBackgroundBattle(mesh, 0, seed, "0");
        try
        {
            if (!library.NativeBattleInitByJson(battle, attacker, defender)) throw new InvalidOperationException("the battle library refuses an army");
            library.NativeBattlePassiveSkillStage(battle);
            library.NativeBattleCommandSkillStage(battle);
            while (!library.NativeIsBattleEnd(battle)) library.NativeUpdate(battle, StepTime);
            return library.NativeGetBattleResultInt(battle) == AttackerWon;
        }
        finally { library.NativeBattleDestory(battle); }
    }

    /// <summary>A player's army, as the battle library reads it.</summary>
    public static string ArmyOf(Player player, Thing army) => Write(army.Int("Formation"), Armies.HeroesOf(player, army).Select(static hero =>
        Team(hero.Int("ArmyPos"), hero.Text("Config"), hero.Int("SoldierLvType"), hero.Int("SoldierCount"), (float)hero["Atk"], (float)hero["Def"])));

    /// <summary>One that the game puts up, as the defender.</summary>
    public static string ArmyOf(PlainRow npcArmy) => Write(npcArmy.Int("FormationID"), npcArmy.Inner.Select(static hero =>
    {
        var card = GameTables.Get("Hero").Find("ID", hero["Config"])!;
        var level = hero.Int("Level");
        var (attack, defence) = (Heroes.ValueAt(card, "Atk", level), Heroes.ValueAt(card, "Def", level));
        return Team(FirstDefender + hero.Int("FormationPos"), hero["Config"], card.Int("SoldierLvType"), hero.Int("Soliders"), attack, defence);
    }));

    static string Write(int formation, IEnumerable<object> teams) => JsonSerializer.Serialize(new { formation, teams });

    static object Team(int armyPos, string config, int soldierLevelType, int soldierCount, float attack, float defence)
    {
        var soldiers = Soldiers.LevelOf(soldierLevelType);
        return new
        {
            armyPos,
            config,
            soldierCount,
            atk = (int)(attack + soldiers.Float("SubAttack")),
            def = (int)(defence + soldiers.Float("SubDef")),
            speed = soldiers.Float("SubSpeed"),
            hit = (int)(soldiers.Float("SubHitInit") * Chances),
            dodge = (int)(soldiers.Float("SubDodgeInit") * Chances),
            crit = (int)(soldiers.Float("SubCritInit") * Chances),
            soldierType = Soldiers.ClassOf(soldierLevelType),
            subSoldierType = soldiers.Int("SubType"),
            ammoAmount = soldiers.Int("SubAmmoAmount"),
            attackSpeedRemote = soldiers.Int("SubRemoteAtkSpeed"),
            attackRangeRemote = soldiers.Float("SubRemoteAtkDis"),
            commonAtkRemote = soldiers.Int("SubRemoteAtk"),
            attackSpeedMelee = soldiers.Int("SubMeleeAtkSpeed"),
            attackRangeMelee = soldiers.Float("SubMeleeAtkDis"),
            commonAtkMelee = soldiers.Int("SubMeleeAtk"),
        };
    }
}
