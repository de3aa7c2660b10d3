using System.Globalization;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>A hero who takes part in a battle.</summary>
/// <param name="Place">The hero's position in the formation, from 0.</param>
/// <param name="Config">The id of the hero's card.</param>
/// <param name="Stage">The number of stars.</param>
/// <param name="Hero">The player's hero, or null for a hero of the game's own armies.</param>
/// <param name="Exp">The hero's experience before the battle, or null if the report shouldn't say what the hero has
/// gained.</param>
sealed record Fighter(
    int Place,
    string Config,
    int Stage,
    int Level,
    int Soldiers,
    int SoldierLevelType,
    Hero? Hero = null,
    long? Exp = null
);

/// <summary>
/// The parts of a report besides the fight itself: who took part, and what each side gained. Create it before the
/// fight, because the gains are calculated from the heroes' values at that time. Clients recognise each record by its
/// number.
/// </summary>
public sealed class BattleStory
{
    readonly IReadOnlyList<Fighter> fighters;
    readonly Player? player;

    /// <summary>The player's exploit when the fight began.</summary>
    long exploitAtStart;

    (int Type, int Level) flag;

    internal BattleStory(IReadOnlyList<Fighter> fighters, Player? player = null)
    {
        this.fighters = fighters;
        this.player = player;
        Begin();
        if (player is not null)
            UseFlagOf(player);
    }

    /// <summary>
    /// Starts counting the exploit that the player gains in this fight. Earlier exploit belongs to other reports.
    /// </summary>
    internal void Begin() => exploitAtStart = CurrentExploit;

    /// <summary>Soldiers that the army lost to the terrain before the fight.</summary>
    internal int LostToTerrain { get; set; }

    /// <summary>Soldiers that the army lost in the traps of a city.</summary>
    internal int LostToTraps { get; set; }

    /// <summary>Lets the side fight under a player's flag.</summary>
    internal void UseFlagOf(Player player) => flag = Looks.FlagOf(player);

    /// <summary>
    /// Returns the story for the report of a player who had only allies or guards in the fight. It leaves out what
    /// their heroes gained.
    /// </summary>
    internal BattleStory WithoutGains() => new([.. fighters.Select(static hero => hero with { Exp = null })]);

    long CurrentExploit => player?.Role.ExploitTotal ?? 0;

    /// <summary>Describes the heroes of a player's army before a fight.</summary>
    /// <param name="soldiers">Returns the soldiers of each hero, if they aren't the hero's own.</param>
    /// <param name="level">The level that the heroes have in this fight, or 0 for their own.</param>
    public static BattleStory Of(Player player, Army army, Func<Hero, int>? soldiers = null, int level = 0) =>
        new(
            [
                .. Armies
                    .HeroesOf(player, army)
                    .Where(hero => soldiers is null || soldiers(hero) > 0)
                    .Select(hero => new Fighter(
                        Armies.PlaceOf(hero),
                        hero.Config,
                        hero.Stage,
                        level > 0 ? level : hero.Level,
                        soldiers?.Invoke(hero) ?? hero.SoldierCount,
                        hero.SoldierLvType,
                        hero,
                        Heroes.TotalExperience(hero)
                    )),
            ],
            player
        );

    /// <summary>Describes the heroes of an army that the game controls.</summary>
    /// <param name="soldierFactor">Factor for the number of the army's soldiers.</param>
    public static BattleStory Of(PlainRow npcArmy, float soldierFactor = 1) =>
        new([
            .. npcArmy.Inner.Select(hero => new Fighter(
                hero.Int("FormationPos"),
                hero["Config"],
                Stage: 0,
                hero.Int("Level"),
                Soldiers.CountOf(hero, soldierFactor),
                Soldiers.OfGuard(hero)
            )),
        ]);

    /// <summary>Returns a further sentence for a report. Each reader sees it in their own language.</summary>
    /// <param name="text">The sentence's text key.</param>
    /// <param name="about">The values for its placeholders.</param>
    public static string Line(string text, string about = "") => $"#{(int)ReportRecord.Line},{text}^{about}";

    /// <summary>Returns the record that says what a master has taught one of the winner's heroes.</summary>
    /// <param name="value">The name of the attribute, which is also its text key.</param>
    public static string Learned(string hero, int gain, string value) =>
        $"#{(int)ReportRecord.HeroProperty},{hero},{gain},{value}";

    /// <summary>Returns the record that says what the winner found at the place.</summary>
    public static string Found(IEnumerable<Drop> drops) =>
        $"#{(int)ReportRecord.Drops},{string.Join(',', drops.Select(static drop => $"{(int)drop.Kind}:{drop.Id}:{drop.Count}"))}";

    /// <summary>
    /// The record that says that the exploit of both sides counts for the war between their alliances.
    /// </summary>
    public static readonly string ForTheWar = $"#{(int)ReportRecord.ExploitOfWar}";

    /// <summary>
    /// Returns the record with the winner's prestige. Its second number is the prestige of the alliance, which is
    /// always 0.
    /// </summary>
    public static string WritePrestige(int prestige) => $"#{(int)ReportRecord.Experience},{prestige},0";

    /// <summary>
    /// Returns the part of a report that lists the heroes of both sides, their gains, flags and earlier losses.
    /// </summary>
    public static string Write(BattleStory attacker, BattleStory defender, uint terrain)
    {
        var records = attacker.Records(ShowAttack.Attack).Concat(defender.Records(ShowAttack.Defend));
        records = records.Append([
            (int)ReportRecord.Flags,
            attacker.flag.Type,
            attacker.flag.Level,
            defender.flag.Type,
            defender.flag.Level,
        ]);
        if (Battles.LandOf(terrain) is var (climate, ground))
            records = records.Append([
                (int)ReportRecord.PreLose,
                attacker.LostToTerrain,
                defender.LostToTerrain,
                ground,
                climate,
            ]);
        var story = string.Join(
            '#',
            records.Select(static record =>
                string.Join(',', record.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture)))
            )
        );
        return attacker.LostToTraps > 0 ? story + Line("UIBattleReport_Trapped", $"{attacker.LostToTraps}") : story;
    }

    IEnumerable<object[]> Records(ShowAttack attackOrDefence)
    {
        var side = (int)attackOrDefence;
        var firstPosition = side * ArmyRules.MaxHeroes;
        foreach (var fighter in fighters)
            yield return [.. TeamRecord(fighter, firstPosition + fighter.Place)];
        foreach (var fighter in fighters)
            if (fighter is { Hero: { } hero, Exp: { } before })
                yield return
                [
                    (int)ReportRecord.HeroExperience,
                    firstPosition + fighter.Place,
                    Heroes.TotalExperience(hero) - before,
                    hero.Level,
                ];
        foreach (var fighter in fighters)
        {
            // Leave out talents for building and governing, which don't matter in a battle.
            string[] books =
            [
                .. fighter.Hero?.TalentBooks.Select(static book => book.TalentBookId).Where(HeroValues.IsForBattles)
                    ?? [],
            ];
            if (books.Length > 0)
                yield return
                [
                    (int)ReportRecord.FreeTalents,
                    side,
                    .. books.SelectMany(book => new object[] { fighter.Config, book }),
                ];
        }
        string[] buffs =
        [
            .. fighters
                .SelectMany(static fighter =>
                    fighter.Hero?.Buffs.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? []
                )
                .Distinct(),
        ];
        if (buffs.Length > 0)
            yield return [(int)ReportRecord.Buffs, side, .. buffs];
        if (CurrentExploit > exploitAtStart)
            yield return [(int)ReportRecord.Exploit, side, CurrentExploit - exploitAtStart];
    }

    /// <param name="position">The hero's position among those of both sides.</param>
    static IEnumerable<object> TeamRecord(Fighter fighter, int position) =>
        BattleReportText.InOrder(
            new Dictionary<ReportTeamField, object>
            {
                [ReportTeamField.Kind] = (int)ReportRecord.Team,
                [ReportTeamField.Position] = position,
                [ReportTeamField.Hero] = fighter.Config,
                [ReportTeamField.Quality] = GameTables.Get<HeroConfig>().Find(fighter.Config)?.Color ?? 0,
                [ReportTeamField.Stars] = fighter.Stage,
                [ReportTeamField.Level] = fighter.Level,
                [ReportTeamField.Soldiers] = fighter.Soldiers,
                [ReportTeamField.SoldierType] = fighter.SoldierLevelType,
                [ReportTeamField.Place] = fighter.Place,
            }
        );
}
