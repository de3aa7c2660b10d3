using Common;
using Server.World;

namespace Server.Features;

/// <summary>Somebody in the list of a grade: a player, or one whom the arena keeps.</summary>
public sealed record Gladiator(int Score, Player? Player, PlainRow? Npc);

/// <summary>An army as it enters the ring.</summary>
/// <param name="Text">As the battle library reads it.</param>
/// <param name="Worth">The points that beating it brings.</param>
public sealed record Contender(BattleSide Side, string Text, int Worth);

/// <summary>
/// Who fights in the arena, and how. Armies bring their heroes and their formation. The arena lifts or lowers all heroes to the level of
/// the grade and lends them soldiers, so that nobody loses anything at home.
/// </summary>
public static class Arena
{
    public const string Entries = "arena_army_rec";

    static ArenaHours Hours => ArenaHours.Read(GameTables.Get("GameConfig").Find("ID", ArenaHours.Setting)!["Value"])!;
    static int SecondOf(Clock clock) => (int)clock.OnTheWall.TimeOfDay.TotalSeconds;

    public static BattleTimeState TimeAt(Clock clock) => Hours.At(SecondOf(clock), out _);
    /// <summary>Today's gates have closed. After midnight it is still the same day, until the next one begins.</summary>
    public static bool IsOver(Clock clock) => TimeAt(clock) is BattleTimeState.State3 or BattleTimeState.State4 || SecondOf(clock) < ServerDays.Begins;
    public static int ToOpening(Clock clock) => TimeAt(clock) == BattleTimeState.State2 ? 0 : Hours.ToOpening(SecondOf(clock));

    // ---------- grades

    /// <summary>Whoever never signed up would begin in the first.</summary>
    public static int GradeOf(Player player) => Math.Max(1, player.Thing.Int("ArenaRegion"));
    public static PlainRow? Terms(int grade) => GameTables.Get("arena_grade_conf").Find("GradeID", grade);
    public static PlainRow TermsOf(Player player) => Terms(GradeOf(player))!;
    /// <summary>The era opens the grades, one after the other.</summary>
    public static int Highest(GameWorld world) => GameTables.Get("BattleArenaStage").Find("EraID", Eras.Now(world))?.Int("MaxRank") ?? 1;

    /// <summary>All of a grade, the best first.</summary>
    public static List<Gladiator> Ranked(GameWorld world, int grade) =>
    [
        .. world.Players.Where(player => player.Thing.Int("ArenaRegion") == grade)
            .Select(static player => new Gladiator(player.Thing.Int("ArenaScore"), player, null))
            .Concat(Keepers(grade).Select(static npc => new Gladiator(npc.Int("Score"), null, npc)))
            .OrderByDescending(static one => one.Score).ThenBy(static one => one.Player?.Uid ?? "~", StringComparer.Ordinal),
    ];

    /// <summary>From 1; 0 for a player who never signed up.</summary>
    public static int RankOf(Player player, List<Gladiator> ranked) => ranked.FindIndex(one => one.Player == player) + 1;

    /// <summary>Those whom the arena keeps for a grade.</summary>
    public static IEnumerable<PlainRow> Keepers(int grade) => GameTables.Get("ArenaNpc").Rows.Where(row => row.Int("Grade") == grade);

    // ---------- armies

    public static int SoldiersOf(Row entry, Thing hero) => entry.Int(Place(hero));
    public static string Place(Thing hero) => $"soldiers {hero.Int("ArmyPos")}";

    /// <summary>An army that was signed up, and still has a leader.</summary>
    public static Thing? ArmyOf(Player player, Row entry) => Armies.Of(player, entry.Text("army uid")) is { } army && Armies.IsLed(army) ? army : null;

    /// <summary>Signs up armies, with all the soldiers that they get.</summary>
    public static void Enter(Player player, IEnumerable<string> armies)
    {
        var entries = player.Thing.Table(Entries);
        entries.Clear();
        foreach (var uid in armies) entries.Add(("id", entries.Rows.Count + 1), ("army uid", uid));
        Refill(player);
    }

    public static void Refill(Player player)
    {
        var most = TermsOf(player).Int("HeroTroops");
        foreach (var entry in player.Thing.Table(Entries).Rows)
            if (ArmyOf(player, entry) is { } army)
                foreach (var hero in Armies.HeroesOf(player, army)) entry[Place(hero)] = most;
    }

    /// <param name="entry">Of a player who attacks: with the soldiers that are left to him. Whoever defends has them all.</param>
    public static Contender? Of(Player player, Row entry, PlainRow terms, bool defends)
    {
        if (ArmyOf(player, entry) is not { } army) return null;
        var (level, most) = (terms.Int("PlayLevel"), terms.Int("HeroTroops"));
        Func<Thing, int> soldiers = defends ? _ => most : hero => SoldiersOf(entry, hero);
        var values = Armies.HeroesOf(player, army).Sum(hero => Heroes.ValueAt(hero, "Atk", level) + Heroes.ValueAt(hero, "Def", level));
        return new(BattleSide.Of(player, army, soldiers, level), Battles.ArmyOf(player, army, defends, soldiers, level: level), WorthOf(values, terms));
    }

    /// <summary>One of those whom the arena keeps.</summary>
    public static Contender Of(PlainRow npc, PlainRow terms)
    {
        var values = npc.Inner.Sum(hero =>
        {
            var (card, level) = (GameTables.Get("Hero").Find("ID", hero["Config"])!, hero.Int("Level"));
            return (Heroes.ValueAt(card, "Atk", level) + Heroes.ValueAt(card, "Def", level)) * hero.Int("Soliders") / terms.Int("HeroTroops");
        });
        return new(BattleSide.Of(npc) with { Name = npc["Name"] }, Battles.ArmyOf(npc), WorthOf(values, terms));
    }

    static int WorthOf(float values, PlainRow terms) => Math.Max(1, (int)(values * terms.Float("ScoreRatio")));
}
