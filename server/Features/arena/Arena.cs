using Common;
using Server.World;

namespace Server.Features;

/// <summary>An entry in the ranking of a grade: a player or an NPC.</summary>
public sealed record Gladiator(int Score, Player? Player, ArenaNpcConfig? Npc);

/// <summary>An army as it fights in the arena.</summary>
/// <param name="Text">The army in the format of the battle library.</param>
/// <param name="Worth">The points for beating it.</param>
public sealed record Contender(BattleSide Side, string Text, int Worth);

/// <summary>
/// The armies and ranks of the arena. Armies fight with their own heroes and formation, but the arena sets all heroes
/// to the level of the grade and lends them soldiers, so that nobody loses anything at home.
/// </summary>
public static class Arena
{
    public const string Entries = "arena_army_rec";

    static ArenaHours Hours => ArenaHours.Read(GameTables.Get<GameConfig>().Find(ArenaHours.Setting)!.Value)!;

    static int SecondsOfDay(Clock clock) => (int)clock.LocalTime.TimeOfDay.TotalSeconds;

    public static BattleTimeState TimeAt(Clock clock) => Hours.At(SecondsOfDay(clock), out _);

    /// <summary>
    /// Returns whether today's fights are over. The server's day ends some hours after midnight, so they stay over
    /// until then.
    /// </summary>
    public static bool IsOver(Clock clock) =>
        TimeAt(clock) is BattleTimeState.State3 or BattleTimeState.State4 || SecondsOfDay(clock) < ServerDays.Begins;

    public static int ToOpening(Clock clock) =>
        TimeAt(clock) == BattleTimeState.State2 ? 0 : Hours.SecondsToOpening(SecondsOfDay(clock));

    // ---------- grades

    /// <summary>Returns the player's grade. Players who never signed up count as being in the first.</summary>
    public static int GradeOf(Player player) => Math.Max(1, player.Role.ArenaRegion);

    public static ArenaGradeConf? Terms(int grade) => GameTables.Get<ArenaGradeConf>().Find("GradeID", grade);

    public static ArenaGradeConf TermsOf(Player player) => Terms(GradeOf(player))!;

    /// <summary>Returns the highest grade that the current era has opened.</summary>
    public static int Highest(GameWorld world) =>
        GameTables.Get<BattleArenaStageConfig>().Find("EraID", Eras.Now(world))?.MaxRank ?? 1;

    /// <summary>Returns the players and NPCs of a grade, best first.</summary>
    public static List<Gladiator> Ranked(GameWorld world, int grade) =>
        [
            .. world
                .Players.Where(player => player.Role.ArenaRegion == grade)
                .Select(static player => new Gladiator(player.Role.ArenaScore, player, null))
                .Concat(Keepers(grade).Select(static npc => new Gladiator(npc.Score, null, npc)))
                .OrderByDescending(static one => one.Score)
                .ThenBy(static one => one.Player?.Uid ?? "~", StringComparer.Ordinal),
        ];

    /// <summary>Returns the player's position in a ranking, starting at 1, or 0 if they aren't in it.</summary>
    public static int RankOf(Player player, List<Gladiator> ranked) =>
        ranked.FindIndex(one => one.Player == player) + 1;

    /// <summary>Returns the NPCs of a grade.</summary>
    public static IEnumerable<ArenaNpcConfig> Keepers(int grade) =>
        GameTables.Get<ArenaNpcConfig>().Rows.Where(row => row.Grade == grade);

    // ---------- armies

    public static int SoldiersOf(ArenaArmyRow entry, Hero hero) => entry.GetInt(SoldiersColumn(hero));

    public static string SoldiersColumn(Hero hero) => $"soldiers {hero.ArmyPos}";

    /// <summary>Returns the army that was signed up, or null if it has no leader any more.</summary>
    public static Army? ArmyOf(Player player, ArenaArmyRow entry) =>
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

    public static void Refill(Player player)
    {
        var most = TermsOf(player).HeroTroops;
        foreach (var entry in player.Role.ArenaArmies)
            if (ArmyOf(player, entry) is { } army)
                foreach (var hero in Armies.HeroesOf(player, army))
                    entry[SoldiersColumn(hero)] = most;
    }

    /// <summary>Returns a player's army as it fights in the arena, or null if it has no leader any more.</summary>
    /// <param name="entry">The signed-up army. An attacker has only the soldiers left from earlier fights, a defender
    /// always has all.</param>
    public static Contender? Of(Player player, ArenaArmyRow entry, ArenaGradeConf terms, bool isDefender)
    {
        if (ArmyOf(player, entry) is not { } army)
            return null;
        var level = terms.PlayLevel;
        var most = terms.HeroTroops;
        Func<Hero, int> soldiers = isDefender ? _ => most : hero => SoldiersOf(entry, hero);
        var values = Armies
            .HeroesOf(player, army)
            .Sum(hero => Heroes.ValueAt(hero, "Atk", level) + Heroes.ValueAt(hero, "Def", level));
        return new(
            BattleSide.Of(player, army, soldiers, level),
            Battles.ArmyOf(player, army, isDefender, soldiers, level: level),
            WorthOf(values, terms)
        );
    }

    /// <summary>Returns an NPC's army.</summary>
    public static Contender Of(ArenaNpcConfig npc, ArenaGradeConf terms)
    {
        var values = npc.Inner.Sum(hero =>
        {
            var card = GameTables.Get<HeroConfig>().Find(hero["Config"])!;
            var level = hero.Int("Level");
            return (Heroes.ValueAt(card, "Atk", level) + Heroes.ValueAt(card, "Def", level))
                * hero.Int("Soliders")
                / terms.HeroTroops;
        });
        return new(BattleSide.Of(npc) with { Name = npc.Name }, Battles.ArmyOf(npc), WorthOf(values, terms));
    }

    static int WorthOf(float values, ArenaGradeConf terms) => Math.Max(1, (int)(values * terms.ScoreRatio));
}
