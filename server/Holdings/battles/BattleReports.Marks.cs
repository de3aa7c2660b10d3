using Common;
using Server.World;

namespace Server.Holdings;

// The reports that a player has read, and those that they have marked to be kept. If a march fights several armies in a
// row, there is one report for it: that of the last fight, which contains the earlier ones.
public static partial class BattleReports
{
    public static IReadOnlyList<ReportRow> Of(Player player) => player.Role.Reports;

    public static IReadOnlyList<ReportRow> KeptBy(Player player) =>
        [.. player.Role.KeptReports.Where(static report => report.Collected)];

    public static bool IsKept(Player player, string uid) =>
        player.Role.KeptReports.Exists(report => report.Collected && report.BattleUid == uid);

    /// <summary>Returns the fights that a march had before the one in a report. The latest comes first.</summary>
    public static IEnumerable<ReportRow> EarlierFights(Player player, string uid) =>
        player.Role.EarlierFights.Where(report => report.LedTo == uid).Reverse();

    /// <summary>Returns a report from any of the player's lists, except for those from the arena.</summary>
    public static ReportRow? Find(Player player, string uid) =>
        player.Role.Reports.Find(report => report.BattleUid == uid)
        ?? player.Role.EarlierFights.Find(report => report.BattleUid == uid)
        ?? player.Role.KeptReports.Find(report => report.BattleUid == uid);

    public static void Read(Player player, string uid)
    {
        if (player.Role.Reports.Find(other => other.BattleUid == uid) is not { Read: false } report)
            return;
        report.Read = true;
        CountUnread(player);
    }

    public static void ReadAll(Player player)
    {
        foreach (var report in Of(player))
            report.Read = true;
        CountUnread(player);
    }

    /// <summary>
    /// Marks a report to be kept, or removes the mark. A report without its mark isn't deleted immediately, so the
    /// player can undo a mistake.
    /// </summary>
    /// <param name="owner">The player among whose reports the battle is.</param>
    /// <returns>Whether the report is marked now, or null if there is no such report.</returns>
    public static bool? SwitchMark(Player player, Player owner, string uid)
    {
        var keeps = !IsKept(player, uid);
        if (keeps && !EnsureCopy(player, owner, uid))
            return null;
        foreach (var list in new[] { player.Role.KeptReports, player.Role.Reports, player.Role.EarlierFights })
            list.Find(report => report.BattleUid == uid)?.Collected = keeps;
        return keeps;
    }

    /// <summary>
    /// Copies a report to those that the player keeps, unless it is already there. So it stays even if the owner
    /// deletes theirs. Returns false if there is no such report.
    /// </summary>
    static bool EnsureCopy(Player player, Player owner, string uid)
    {
        var copies = player.Role.KeptReports;
        if (copies.Exists(report => report.BattleUid == uid))
            return true;
        if (Find(owner, uid) is not { } report || SavedBattleOf(owner, uid) is null)
            return false;
        Copy(report, copies).Collected = true;
        if (owner != player)
            CopySavedBattle(player, owner, uid);
        if (copies.Count > MaxReports)
            DeleteUnkept(player);
        return true;
    }

    /// <summary>Deletes the reports from which the player has removed the mark.</summary>
    static void DeleteUnkept(Player player)
    {
        var unkept = player.Role.KeptReports.Where(static report => !report.Collected).ToList();
        foreach (var report in unkept)
        {
            report.Table.Remove(report);
            DeleteSavedBattle(player, report.BattleUid);
        }
    }

    /// <summary>
    /// Prepares the reports that a player has marked to be kept, when the player enters the game. Worlds saved by older
    /// versions have them only among the player's other reports.
    /// </summary>
    public static void PrepareKept(Player player)
    {
        DeleteUnkept(player);
        foreach (var report in Of(player))
            if (report.Collected && !player.Role.KeptReports.Exists(kept => kept.BattleUid == report.BattleUid))
                Copy(report, player.Role.KeptReports);
    }

    /// <summary>
    /// Copies the data for watching a battle again. If the battle was the last of a march, also copies the reports of
    /// the earlier ones, with their data.
    /// </summary>
    static void CopySavedBattle(Player player, Player owner, string uid)
    {
        if (SavedBattleOf(player, uid) is null && SavedBattleOf(owner, uid) is { } saved)
            player.World.Give<SavedBattle>(player, copy =>
            {
                copy.SavedBattleUid = saved.SavedBattleUid;
                copy.Attacker = saved.Attacker;
                copy.Defender = saved.Defender;
                copy.Result = saved.Result;
                copy.Actions = saved.Actions;
            });
        foreach (var earlier in EarlierFights(owner, uid).Reverse())
        {
            if (!player.Role.EarlierFights.Exists(report => report.BattleUid == earlier.BattleUid))
                Copy(earlier, player.Role.EarlierFights).LedTo = uid;
            CopySavedBattle(player, owner, earlier.BattleUid);
        }
    }

    /// <summary>Returns a report as it is sent in lists.</summary>
    /// <param name="reader">The player who reads the list. In an ally's list, they see their own marks.</param>
    public static ReportSummary SummaryOf(ReportRow report, Player reader) =>
        new()
        {
            Time = report.BattleTime,
            Battle = report.BattleUid,
            Side = report.SubType,
            X = report.X,
            Y = report.Y,
            Result = report.Result,
            IsRead = report.Read,
            IsKept = IsKept(reader, report.BattleUid),
            AttackResult = report.OccupyResult,
            Fights = report.SubItems,
            Series = report.FlowId,
            Text = report.ReportText,
        };

    static void CountUnread(Player player) =>
        player.Role.BattleReportUnreadNums = Of(player).Count(static report => !report.Read);

    /// <summary>
    /// Moves the report of a march's previous fight, and those before it, into the report of the next one.
    /// </summary>
    /// <returns>The number of earlier fights.</returns>
    static int Fold(Player player, string before, string into)
    {
        if (player.Role.Reports.Find(other => other.BattleUid == before) is not { } report)
            return 0;
        foreach (var earlier in EarlierFights(player, before).ToList())
            earlier.LedTo = into;
        var folded = Copy(report, player.Role.EarlierFights);
        folded.LedTo = into;
        folded.SubItems = 1;
        report.Table.Remove(report);
        return report.SubItems;
    }

    /// <summary>Copies a report into a list. Only the list of earlier fights has the column LedTo.</summary>
    static ReportRow Copy(ReportRow report, Table<ReportRow> list) =>
        list.Add([
            .. report
                .Table.Layout.Fields.Where(field => list.Layout.IndexOf(field.Name) >= 0)
                .Select(field => (field.Name, report[field.Name])),
        ]);

    /// <summary>
    /// Deletes the data for watching a battle again, and the earlier fights of the same march, if none of the player's
    /// lists contains the battle any more.
    /// </summary>
    public static void DeleteSavedBattle(Player player, string uid)
    {
        if (Find(player, uid) is not null)
            return;
        foreach (var earlier in EarlierFights(player, uid).ToList())
        {
            earlier.Table.Remove(earlier);
            DeleteSavedBattle(player, earlier.BattleUid);
        }
        if (SavedBattleOf(player, uid) is { } saved)
            player.World.Take(player, saved);
    }
}
