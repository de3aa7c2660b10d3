using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>What a table asks for: how often something happened, or how much it was in all.</summary>
/// <param name="Id">As the event has it; empty for all of them. One that ends with a colon stands for all that begin so.</param>
/// <param name="Level">The lowest level that counts, of a field, a treasure or a lesson.</param>
/// <param name="Amount">The amounts are added up, not the times.</param>
/// <param name="Rare">Of fields only those that the world has few of.</param>
public readonly record struct Wanted(GameEvent What, string Id = "", long Level = 0, bool Amount = false, bool Rare = false);

/// <summary>
/// What each player has done since his first day, whether anybody asks for it yet or not. Tasks, the day's work, achievements and
/// activities compare it with the "start" in their row, so what is done a moment too early counts.
/// </summary>
public static class Totals
{
    /// <summary>Events that somebody counts by their id. The ids of the others would only fill the store.</summary>
    static readonly HashSet<GameEvent> byId =
    [
        GameEvent.FieldTaken, GameEvent.FieldConquered, GameEvent.StarGained, GameEvent.Bought, GameEvent.Spent, GameEvent.ChallengeWon,
        GameEvent.WorkDone, GameEvent.TreasureTaken, GameEvent.SmallTreasureTaken, GameEvent.PutTogether,
        GameEvent.AreaSearched, GameEvent.ProvinceSearched, GameEvent.GuardBeaten, GameEvent.WildTaken, GameEvent.GreatTreasureTaken,
        GameEvent.AllianceLandTaken,
        GameEvent.FortRaised, GameEvent.RegionFreed,
    ];

    /// <summary>Events whose amount says how great each was: somebody counts only those from a level on.</summary>
    static readonly HashSet<GameEvent> byLevel =
    [
        GameEvent.FieldTaken, GameEvent.FieldConquered, GameEvent.FamousCityTaken, GameEvent.SmallTreasureTaken, GameEvent.LessonTaken, GameEvent.GuardBeaten,
        GameEvent.FortRaised, GameEvent.WarFought,
    ];

    /// <summary>Rows that count, and the column that shows how far they are.</summary>
    static readonly (string Table, string Progress)[] counting =
        [("TaskRecord", "current values"), ("AchievementRec", "progress"), ("DailyVitalityRec", "count"),
            ("herow_type_count_rec", "progress"), ("activity_rec", "count")];

    static Table Kept(Player player) => player.Thing.Table("total_rec");

    internal static void Keep(Player player, GameEvent what, string id, long amount)
    {
        if (Kept(player).Rows.Count == 0) GoOn(player);
        if (what is GameEvent.Entered or GameEvent.Left) return;
        var (name, day, level) = (what.ToString(), player.World.Day, byLevel.Contains(what) ? amount : 0);
        if (!byId.Contains(what)) id = "";
        var row = Kept(player).Rows.FirstOrDefault(row => row.Text("what") == name && row.Text("id") == id && row.Long("level") == level)
            ?? Kept(player).Add(("what", name), ("id", id), ("level", level), ("day", day));
        if (row.Long("day") != day) (row["day"], row["times at dawn"], row["amount at dawn"]) = (day, row["times"], row["amount"]);
        (row["times"], row["amount"]) = (row.Long("times") + 1, row.Long("amount") + amount);
    }

    public static long Of(Player player, Wanted wanted) => Sum(player, wanted, static (row, column) => row.Long(column));

    /// <summary>How much it was when this day began.</summary>
    public static long AtDawn(Player player, Wanted wanted)
    {
        var day = player.World.Day;
        return Sum(player, wanted, (row, column) => row.Long(row.Long("day") == day ? $"{column} at dawn" : column));
    }

    /// <summary>How much of it came since the start of a row.</summary>
    public static long Since(Player player, Row row, Wanted wanted) => Of(player, wanted) - row.Long("start");

    static long Sum(Player player, Wanted wanted, Func<Row, string, long> value)
    {
        var name = wanted.What.ToString();
        return Kept(player).Rows.Where(row => row.Text("what") == name && Fits(wanted.Id, row.Text("id"))
            && row.Long("level") >= wanted.Level && (!wanted.Rare || GreatPlaces.Has(int.Parse(row.Text("id")))))
            .Sum(row => value(row, wanted.Amount ? "amount" : "times"));
    }

    static bool Fits(string asked, string id) => asked.Length == 0 || id == asked || asked[^1] == ':' && id.StartsWith(asked, StringComparison.Ordinal);

    /// <summary>In a world from before totals were kept, rows go on from where they are.</summary>
    static void GoOn(Player player)
    {
        foreach (var (table, progress) in counting)
            foreach (var row in player.Thing.Table(table).Rows) row["start"] = -Convert.ToInt64(row[progress]);
    }
}
