using Common;
using Server.World;

namespace Server.Features;

/// <summary>A player or an NPC in the ranking of a grade.</summary>
public sealed record Gladiator(int Score, Player? Player, ArenaNpcConfig? Npc);

/// <summary>An army as it fights in the arena.</summary>
/// <param name="Army">The army in the format of the battle library.</param>
/// <param name="Worth">The points for beating it, without the bonus for a stronger enemy.</param>
public sealed record Contender(BattleSide Side, string Army, int Worth);

/// <summary>
/// The armies and ranks of the arena. The armies of players fight with their own heroes and formation, but the arena
/// sets their heroes to the level of the grade and lends them soldiers, so that nobody loses anything at home.
/// </summary>
public static class Arena
{
    static ArenaHours Hours => ArenaHours.Read(GameTables.TextSetting(ArenaHours.Setting))!;

    static int SecondsOfDay(Clock clock) => (int)clock.LocalTime.TimeOfDay.TotalSeconds;

    static BattleTimeState PhaseAt(Clock clock) => Hours.At(SecondsOfDay(clock), out _);

    /// <summary>Returns what the player can do in the arena now.</summary>
    public static ArenaStep StepOf(Player player, Clock clock) =>
        ArenaRules.StepAt(PhaseAt(clock), player.Role.ArenaTodayStatus, player.Role.ArenaTomorrowStatus);

    /// <summary>
    /// Returns whether today's fights are over. The server's day ends some hours after midnight, so they stay over
    /// until then.
    /// </summary>
    public static bool IsOver(Clock clock) =>
        PhaseAt(clock) is BattleTimeState.Judging or BattleTimeState.Closed || SecondsOfDay(clock) < ServerDays.Begins;

    /// <summary>Returns the seconds until the arena opens, or 0 if it is open.</summary>
    public static int SecondsToOpening(Clock clock) =>
        PhaseAt(clock) == BattleTimeState.Open ? 0 : Hours.SecondsToOpening(SecondsOfDay(clock));

    // ---------- grades

    /// <summary>Returns the player's grade. Players who never signed up count as being in the first.</summary>
    public static int GradeOf(Player player) => Math.Max(1, player.Role.ArenaRegion);

    public static ArenaGradeConf? RulesOf(int grade) => GameTables.Get<ArenaGradeConf>().Find("GradeID", grade);

    /// <summary>Returns the rules of the player's grade.</summary>
    public static ArenaGradeConf RulesFor(Player player) => RulesOf(GradeOf(player))!;

    /// <summary>Returns the highest grade that the current era has opened.</summary>
    public static int HighestGrade(GameWorld world) =>
        GameTables.Get<BattleArenaStageConfig>().Find("EraID", Eras.Now(world))?.MaxRank ?? 1;

    /// <summary>Returns the players and NPCs of a grade, best first.</summary>
    public static List<Gladiator> RankingOf(GameWorld world, int grade) =>
        [
            .. world
                .Players.Where(player => player.Role.ArenaRegion == grade)
                .Select(static player => new Gladiator(player.Role.ArenaScore, player, null))
                .Concat(NpcsOf(grade).Select(static npc => new Gladiator(npc.Score, Player: null, npc)))
                .OrderByDescending(static gladiator => gladiator.Score)
                // With the same score, players rank above NPCs.
                .ThenBy(static gladiator => gladiator.Player?.Uid ?? "~", StringComparer.Ordinal),
        ];

    /// <summary>Returns the player's position in a ranking, starting at 1, or 0 if they aren't in it.</summary>
    public static int RankOf(Player player, List<Gladiator> ranking) =>
        ranking.FindIndex(gladiator => gladiator.Player == player) + 1;

    public static IEnumerable<ArenaNpcConfig> NpcsOf(int grade) =>
        GameTables.Get<ArenaNpcConfig>().Rows.Where(npc => npc.Grade == grade);

    // ---------- armies

    /// <summary>Returns the army that was signed up, or null if it has been dissolved.</summary>
    public static Army? ArmyOf(Player player, ArenaEntry entry) =>
        Armies.Of(player, entry.ArmyUid) is { } army && Armies.IsLed(army) ? army : null;

    /// <summary>Signs up armies in place of earlier ones, and gives each hero the full number of soldiers.</summary>
    public static void ReplaceEntries(Player player, IEnumerable<string> armies)
    {
        var entries = player.Role.ArenaArmies;
        entries.Clear();
        foreach (var uid in armies)
            entries.Add(new() { Id = entries.Count + 1, ArmyUid = uid });
        Refill(player);
    }

    /// <summary>Gives each hero of the signed-up armies the full number of soldiers.</summary>
    public static void Refill(Player player)
    {
        var soldiers = RulesFor(player).HeroTroops;
        foreach (var entry in player.Role.ArenaArmies)
            if (ArmyOf(player, entry) is { } army)
                foreach (var hero in Armies.HeroesOf(player, army))
                    entry.SetSoldiers(hero.ArmyPos, soldiers);
    }

    /// <summary>Returns a player's army as it fights in the arena, or null if it has been dissolved.</summary>
    /// <param name="entry">The signed-up army. An attacking army fights with the soldiers that it has left, a
    /// defending one with the full number.</param>
    public static Contender? ContenderOf(Player player, ArenaEntry entry, ArenaGradeConf rules, bool isDefender)
    {
        if (ArmyOf(player, entry) is not { } army)
            return null;
        var level = rules.PlayLevel;
        var maxSoldiers = rules.HeroTroops;
        Func<Hero, int> soldiers = isDefender ? _ => maxSoldiers : hero => entry.GetSoldiers(hero.ArmyPos);
        var values = Armies
            .HeroesOf(player, army)
            .Sum(hero => Heroes.ValueAt(hero, "Atk", level) + Heroes.ValueAt(hero, "Def", level));
        return new(
            BattleSide.Of(player, army, soldiers, level),
            Battles.WriteArmy(player, army, isDefender, soldiers, level: level),
            WorthOf(values, rules)
        );
    }

    /// <summary>Returns an NPC's army.</summary>
    public static Contender ContenderOf(ArenaNpcConfig npc, ArenaGradeConf rules)
    {
        var values = npc.Inner.Sum(hero =>
        {
            var card = GameTables.Get<HeroConfig>().Find(hero["Config"])!;
            var level = hero.Int("Level");
            return (Heroes.ValueAt(card, "Atk", level) + Heroes.ValueAt(card, "Def", level))
                * hero.Int("Soliders")
                / rules.HeroTroops;
        });
        return new(BattleSide.Of(npc) with { Name = npc.Name }, Battles.WriteArmy(npc), WorthOf(values, rules));
    }

    /// <param name="values">The sum of the attack and defence of all heroes. Those of NPCs count in proportion to
    /// their soldiers.</param>
    static int WorthOf(float values, ArenaGradeConf rules) => Math.Max(1, (int)(values * rules.ScoreRatio));
}
