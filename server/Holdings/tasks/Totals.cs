using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The events that a task or reward counts, and whether it counts their number or adds up their amounts.
/// </summary>
/// <param name="Id">The event's id, or empty for any. With a colon at the end, it matches all ids that begin like
/// this.</param>
/// <param name="Level">The lowest level that counts, for example of a field or a treasure.</param>
/// <param name="AddsAmounts">Whether to add up the amounts instead of counting the events.</param>
/// <param name="OnlyRareLand">Whether only rare kinds of land count.</param>
public readonly record struct CountedEvents(
    GameEvent What,
    string Id = "",
    long Level = 0,
    bool AddsAmounts = false,
    bool OnlyRareLand = false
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
    /// Events that are counted separately for each amount, which for most of them is a level. Some tasks only count
    /// events from a certain level on.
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

    static Table<Total> Kept(Player player) => player.Role.Totals;

    /// <summary>Adds an event to the player's totals.</summary>
    internal static void Count(Player player, GameEvent what, string id, long amount)
    {
        if (Kept(player).Count == 0)
            KeepOldProgress(player);
        if (what is GameEvent.Entered or GameEvent.Left)
            return;
        var name = what.ToString();
        var day = player.World.Day;
        var level = byLevel.Contains(what) ? amount : 0;
        if (!byId.Contains(what))
            id = "";
        var row = Kept(player).FirstOrDefault(total => total.What == name && total.Id == id && total.Level == level)
            ?? Kept(player)
                .Add(
                    new()
                    {
                        What = name,
                        Id = id,
                        Level = level,
                        Day = day,
                    }
                );
        if (row.Day != day)
        {
            row.Day = day;
            row.TimesAtDawn = row.Times;
            row.AmountAtDawn = row.Amount;
        }
        row.Times++;
        row.Amount += amount;
    }

    public static long Of(Player player, CountedEvents counted) =>
        Sum(player, counted, static total => total.Times, static total => total.Amount);

    /// <summary>Returns the player's total as it was at the beginning of this day.</summary>
    public static long AtStartOfDay(Player player, CountedEvents counted)
    {
        var day = player.World.Day;
        return Sum(
            player,
            counted,
            total => total.Day == day ? total.TimesAtDawn : total.Times,
            total => total.Day == day ? total.AmountAtDawn : total.Amount
        );
    }

    /// <summary>Returns how much the player has done since a task or another row began to count.</summary>
    public static long Since(Player player, IProgress row, CountedEvents counted) => Of(player, counted) - row.Start;

    static long Sum(Player player, CountedEvents counted, Func<Total, long> times, Func<Total, long> amount)
    {
        var name = counted.What.ToString();
        return Kept(player)
            .Where(total =>
                total.What == name
                && Matches(counted.Id, total.Id)
                && total.Level >= counted.Level
                && (!counted.OnlyRareLand || GreatPlaces.IsRareLand(int.Parse(total.Id)))
            )
            .Sum(counted.AddsAmounts ? amount : times);
    }

    /// <summary>Returns whether an event's id is one that a task counts.</summary>
    /// <param name="counted">The id of a <see cref="CountedEvents"/>.</param>
    static bool Matches(string counted, string id) =>
        counted.Length == 0 || id == counted || counted[^1] == ':' && id.StartsWith(counted, StringComparison.Ordinal);

    /// <summary>
    /// Sets the start of all rows in worlds saved by older versions, which have no totals, so that the rows keep their
    /// progress.
    /// </summary>
    static void KeepOldProgress(Player player)
    {
        foreach (var (table, progress) in counting)
        foreach (var row in player.Role.Table(table).Rows)
            row["start"] = -Convert.ToInt64(row[progress]);
    }
}
