using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>What a task or reward counts: how often something happened, or how much of it.</summary>
/// <param name="Id">The event's id, or empty for any. With a colon at the end, it matches all ids that begin like
/// this.</param>
/// <param name="Level">The lowest level that counts, for example of a field or a treasure.</param>
/// <param name="Amount">Whether to add up the amounts instead of counting the events.</param>
/// <param name="Rare">Whether only rare kinds of land count.</param>
public readonly record struct Wanted(
    GameEvent What,
    string Id = "",
    long Level = 0,
    bool Amount = false,
    bool Rare = false
);

/// <summary>
/// The totals of what each player has done since their first day. Everything is counted, even before a task needs it.
/// Tasks, achievements and activities compare the totals with the "start" in their row, so what a player did earlier
/// can count, too.
/// </summary>
public static class Totals
{
    /// <summary>
    /// Events that are counted separately for each id. For all other events only one total is stored, because nothing
    /// asks for their ids.
    /// </summary>
    static readonly HashSet<GameEvent> byId =
    [
        GameEvent.FieldTaken,
        GameEvent.FieldConquered,
        GameEvent.StarGained,
        GameEvent.Bought,
        GameEvent.Spent,
        GameEvent.ChallengeWon,
        GameEvent.WorkDone,
        GameEvent.TreasureTaken,
        GameEvent.SmallTreasureTaken,
        GameEvent.PutTogether,
        GameEvent.AreaSearched,
        GameEvent.ProvinceSearched,
        GameEvent.GuardBeaten,
        GameEvent.WildTaken,
        GameEvent.GreatTreasureTaken,
        GameEvent.AllianceLandTaken,
        GameEvent.FortRaised,
        GameEvent.RegionFreed,
    ];

    /// <summary>
    /// Events that are counted separately for each amount, because some tasks only count those from a level on.
    /// </summary>
    static readonly HashSet<GameEvent> byLevel =
    [
        GameEvent.FieldTaken,
        GameEvent.FieldConquered,
        GameEvent.FamousCityTaken,
        GameEvent.SmallTreasureTaken,
        GameEvent.LessonTaken,
        GameEvent.GuardBeaten,
        GameEvent.FortRaised,
        GameEvent.WarFought,
    ];

    /// <summary>Tables whose rows count something, with the column for the progress.</summary>
    static readonly (string Table, string Progress)[] counting =
    [
        (RecordNameDefine.RECORDNAME_TASKRECORD, "current values"),
        (RecordNameDefine.RECORDNAME_ACHIEVEMENTREC, "progress"),
        (RecordNameDefine.RECORDNAME_VITALITYTASK, "count"),
        (RecordNameDefine.HEROW_TYPE_COUNT_REC, "progress"),
        ("activity_rec", "count"),
    ];

    static Table Kept(Player player) => player.Thing.Table("total_rec");

    /// <summary>Adds an event to the player's totals.</summary>
    internal static void Count(Player player, GameEvent what, string id, long amount)
    {
        if (Kept(player).Rows.Count == 0)
            KeepOldProgress(player);
        if (what is GameEvent.Entered or GameEvent.Left)
            return;
        var name = what.ToString();
        var day = player.World.Day;
        var level = byLevel.Contains(what) ? amount : 0;
        if (!byId.Contains(what))
            id = "";
        var row = Kept(player)
            .Rows.FirstOrDefault(row => row.Text("what") == name && row.Text("id") == id && row.Long("level") == level)
            ?? Kept(player).Add(("what", name), ("id", id), ("level", level), ("day", day));
        if (row.Long("day") != day)
        {
            row["day"] = day;
            row["times at dawn"] = row["times"];
            row["amount at dawn"] = row["amount"];
        }
        row["times"] = row.Long("times") + 1;
        row["amount"] = row.Long("amount") + amount;
    }

    public static long Of(Player player, Wanted wanted) =>
        Sum(player, wanted, static (row, column) => row.Long(column));

    /// <summary>Returns the player's total as it was at the beginning of this day.</summary>
    public static long AtStartOfDay(Player player, Wanted wanted)
    {
        var day = player.World.Day;
        return Sum(player, wanted, (row, column) => row.Long(row.Long("day") == day ? $"{column} at dawn" : column));
    }

    /// <summary>Returns how much the player has done since a task or another row began to count.</summary>
    public static long Since(Player player, Row row, Wanted wanted) => Of(player, wanted) - row.Long("start");

    static long Sum(Player player, Wanted wanted, Func<Row, string, long> value)
    {
        var name = wanted.What.ToString();
        return Kept(player)
            .Rows.Where(row =>
                row.Text("what") == name
                && Matches(wanted.Id, row.Text("id"))
                && row.Long("level") >= wanted.Level
                && (!wanted.Rare || GreatPlaces.IsRareLand(int.Parse(row.Text("id"))))
            )
            .Sum(row => value(row, wanted.Amount ? "amount" : "times"));
    }

    /// <summary>Returns whether an event's id is one that a task counts.</summary>
    /// <param name="wanted">The id of a <see cref="Wanted"/>.</param>
    static bool Matches(string wanted, string id) =>
        wanted.Length == 0 || id == wanted || wanted[^1] == ':' && id.StartsWith(wanted, StringComparison.Ordinal);

    /// <summary>
    /// Sets the start of all rows in worlds saved by older versions, which have no totals, so that the rows keep their
    /// progress.
    /// </summary>
    static void KeepOldProgress(Player player)
    {
        foreach (var (table, progress) in counting)
        foreach (var row in player.Thing.Table(table).Rows)
            row["start"] = -Convert.ToInt64(row[progress]);
    }
}
