using System.Globalization;
using System.Text.Json;
using Common;
using Outside.Battle;
using Server.World;

namespace Server.Holdings;

/// <summary>The computation of battles, with the same rules that clients have.</summary>
public static class Battles
{
    const string Folder = "Battle/Config";
    const string Mesh = "Battle/NavMesh/all_tiles_navmesh.bytes";

    /// <summary>Milliseconds that one step of a battle takes.</summary>
    public const int StepTime = 100;

    // Factors that turn values of the tables, which are fractions of 1 or percentages, into thousandths for the battle
    // library.
    const int PerThousand = 1000;
    const int Percent = 10;

    const uint Climates = 100;

    /// <summary>Returns the uid of a new battle, and the seed with which clients can compute it again.</summary>
    public static (string Uid, uint Seed) Begin(GameWorld world)
    {
        var uid = world.NextUid('B');
        return (uid, GameWorld.NumberOf(uid));
    }

    /// <summary>The battle library with its rules. They are loaded for the first battle.</summary>
    static readonly Lazy<(BattleSim Library, byte[] Mesh)> loaded = new(static () =>
    {
        var library = new BattleSim();
        foreach (var name in BattleTexts.Names)
        {
            var text = File.ReadAllText(Path.Combine(DataFolder.Path ?? "", Folder, name + ".json"));
            if (!BattleTexts.Load(library, name, text))
                throw new InvalidOperationException($"the battle rules \"{name}\" can't be read");
        }
        return (library, File.ReadAllBytes(Path.Combine(DataFolder.Path ?? "", Mesh)));
    });

    /// <summary>The version of the battle rules. Clients with the same version get the same results.</summary>
    public static string Version => loaded.Value.Library.NativeGetVersionInfo();

    /// <param name="terrain">The ground and climate, as <see cref="TerrainAt"/> returns them.</param>
    public static BattleOutcome Fight(string attacker, string defender, uint seed, uint terrain = 0)
    {
        var (library, mesh) = loaded.Value;
        var battle = library.NativeCrateBackgroundBattle(mesh, terrain, seed, "0");
        try
        {
            if (!library.NativeBattleInitByJson(battle, attacker, defender))
                throw new InvalidOperationException("the battle library refuses an army");
            library.NativeBattlePassiveSkillStage(battle);
            library.NativeBattleCommandSkillStage(battle);
            while (!library.NativeIsBattleEnd(battle))
                library.NativeUpdate(battle, StepTime);
            return new((FightResultType)library.NativeGetBattleResultInt(battle), library.NativeGetBattleResult(battle))
            {
                Attacker = attacker,
                Defender = defender,
                Terrain = terrain,
            };
        }
        finally
        {
            library.NativeBattleDestory(battle);
        }
    }

    /// <summary>
    /// Returns climate and ground of a place in one number: 100 for the first climate, 200 for the second and so on,
    /// plus the number of the ground.
    /// </summary>
    public static uint TerrainAt(LocalServer server, int x, int y) =>
        server.Places.LandAt(x, y) is var (climate, ground) ? ((uint)climate + 1) * Climates + (uint)ground : 0;

    public static (int Climate, int Ground)? LandOf(uint terrain) =>
        terrain < Climates ? null : ((int)(terrain / Climates) - 1, (int)(terrain % Climates));

    /// <summary>Returns a player's army in the form that the battle library reads.</summary>
    /// <param name="soldiers">Returns how many of a hero's soldiers fight, if not all of them do. A hero without any
    /// doesn't take part.</param>
    /// <param name="bonus">The bonus in percent. An attacker gets it for the attack, and a defender for the
    /// defence.</param>
    /// <param name="level">The level that the heroes have in this fight, or 0 for their own.</param>
    public static string WriteArmy(
        Player player,
        Army army,
        bool isDefender = false,
        Func<Hero, int>? soldiers = null,
        int bonus = 0,
        int level = 0
    )
    {
        const float all = 100;
        return Write(
            army.Formation,
            Armies
                .HeroesOf(player, army)
                .Where(hero => soldiers is null || soldiers(hero) > 0)
                .Select(hero =>
                    Team(
                        Armies.PlaceOf(hero) + (isDefender ? BattleOutcome.FirstDefender : 0),
                        hero.Config,
                        hero.SoldierLvType,
                        soldiers?.Invoke(hero) ?? hero.SoldierCount,
                        ValueOf(hero, "Atk", !isDefender),
                        ValueOf(hero, "Def", isDefender),
                        hero.Skill,
                        hero
                    )
                )
        );

        float ValueOf(Hero hero, string value, bool isBetter) =>
            Heroes.ValueAt(hero, value, level) * (isBetter ? all + bonus : all) / all;
    }

    /// <summary>
    /// Returns an army that the game controls in the form that the battle library reads, as the defender.
    /// </summary>
    /// <param name="soldierFactor">Factor for the number of the army's soldiers.</param>
    public static string WriteArmy(PlainRow npcArmy, float soldierFactor = 1) =>
        Write(
            npcArmy.Int("FormationID"),
            npcArmy.Inner.Select(hero =>
            {
                var card = GameTables.Get<HeroConfig>().Find(hero["Config"])!;
                var level = hero.Int("Level");
                var attack = Heroes.ValueAt(card, "Atk", level);
                var defence = Heroes.ValueAt(card, "Def", level);
                return Team(
                    BattleOutcome.FirstDefender + hero.Int("FormationPos"),
                    hero["Config"],
                    Soldiers.OfGuard(hero),
                    Soldiers.CountOf(hero, soldierFactor),
                    attack,
                    defence,
                    SkillOf(hero, card)
                );
            })
        );

    /// <summary>
    /// Returns the skill of a hero in an army that the game controls. It can differ from the one on the hero's card.
    /// </summary>
    static string SkillOf(PlainRow hero, HeroConfig card)
    {
        const string fromCard = "#";
        var changed = GameTables.Get<CustomRecHeroConfig>().Find("CustomRecIndex", hero["ReloadRec"])?.Skill_rec;
        if (changed?.Split(',') is not [var skill, var level])
            return card.Skill;
        return skill == fromCard ? $"{card.Skill.Split(':')[0]}:{level}" : $"{skill}:{level}";
    }

    static string Write(int formation, IEnumerable<object> teams) => JsonSerializer.Serialize(new { formation, teams });

    /// <param name="hero">The player's hero, whose values make the soldiers better, or null.</param>
    static object Team(
        int armyPos,
        string config,
        int soldierLevelType,
        int soldierCount,
        float attack,
        float defence,
        string skill,
        Hero? hero = null
    )
    {
        var soldiers = Soldiers.LevelOf(soldierLevelType);
        return new
        {
            armyPos,
            config,
            soldierCount,
            atk = (int)(attack + soldiers.SubAttack + Added("SubAttackAdd")),
            def = (int)(defence + soldiers.SubDef + Added("SubDefAdd")),
            speed = soldiers.SubSpeed,
            hit = ChanceOf(soldiers.SubHitInit, "SubHitAdd"),
            dodge = ChanceOf(soldiers.SubDodgeInit, "SubDodgeAdd"),
            crit = ChanceOf(soldiers.SubCritInit, "SubCritAdd"),
            critDef = ChanceOf(soldiers.SubCritDefInit, "SubCritDefAdd"),
            soldierType = Soldiers.ClassOf(soldierLevelType),
            subSoldierType = soldiers.SubType,
            ammoAmount = soldiers.SubAmmoAmount,
            attackSpeedRemote = soldiers.SubRemoteAtkSpeed,
            attackRangeRemote = soldiers.SubRemoteAtkDis,
            commonAtkRemote = soldiers.SubRemoteAtk,
            attackSpeedMelee = soldiers.SubMeleeAtkSpeed,
            attackRangeMelee = soldiers.SubMeleeAtkDis,
            commonAtkMelee = soldiers.SubMeleeAtk,
            // A hero without soldiers doesn't take part, and so can't use skills.
            skills = soldierCount > 0 && skill.Split(':') is [var id, var level] && int.TryParse(id, out var skillId)
                ? [new { skillId, level = int.Parse(level, CultureInfo.InvariantCulture) }]
                : Array.Empty<object>(),
            woundedShare = (GameTables.Get<HeroConfig>().Find(config)?.WounderRateBase ?? 0) * Percent,
        };

        int ChanceOf(float own, string added) => (int)MathF.Round((own + Added(added)) * PerThousand);
        float Added(string name) => hero is null ? 0 : (float)hero[name];
    }
}
