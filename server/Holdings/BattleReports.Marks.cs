using Common;
using Server.Wire;
using Server.World;

namespace Server.Holdings;

// The reports that a player has read, and those that they have marked to be kept. If a march fights several armies in a
// row, there is one report for it: that of the last fight, which contains the earlier ones.
public static partial class BattleReports
{
    const string Mine = RecordNameDefine.REPORT_PERSONALL;
    const string Kept = RecordNameDefine.REPORT_FAVORITES;

    /// <summary>The table with the earlier fights of marches that fought several armies.</summary>
    const string Folded = RecordNameDefine.REPORT_OVERLAY;

    /// <summary>The largest number of reports that a player can mark to be kept.</summary>
    public const int MaxKept = 50;

    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table(Mine).Rows;

    public static IReadOnlyList<Row> KeptBy(Player player) =>
        [.. player.Thing.Table(Kept).Rows.Where(static report => report.Int("collected") == 1)];

    /// <summary>Returns the fights that a march had before the one in a report. The latest comes first.</summary>
    public static IEnumerable<Row> EarlierFights(Player player, string uid) =>
        player.Thing.Table(Folded).Rows.Where(report => report.Text("led to") == uid).Reverse();

    /// <summary>Returns a report from any of the player's lists.</summary>
    public static Row? Find(Player player, string uid) =>
        player.Thing.Table(Mine).RowBy("battle uid", uid)
        ?? player.Thing.Table(Folded).RowBy("battle uid", uid)
        ?? player.Thing.Table(Kept).RowBy("battle uid", uid);

    public static void Read(Player player, string uid)
    {
        if (player.Thing.Table(Mine).RowBy("battle uid", uid) is not { } report || report.Int("read") == 1)
            return;
        report["read"] = 1;
        CountUnread(player);
    }

    public static void ReadAll(Player player)
    {
        foreach (var report in Of(player))
            report["read"] = 1;
        CountUnread(player);
    }

    /// <summary>
    /// Marks a report to be kept, or removes the mark. The report of another player is copied, so it stays even if that
    /// player deletes theirs. A report without its mark isn't deleted immediately, so the player can undo a mistake.
    /// </summary>
    /// <returns>Whether the report is marked now, or null if there is no such report.</returns>
    public static bool? Keep(Player player, Player owner, string uid)
    {
        var kept = player.Thing.Table(Kept).RowBy("battle uid", uid);
        if (kept is null && (Find(owner, uid) is null || StoryOf(owner, uid) is null))
            return null;
        if (kept is null)
        {
            if (player.Thing.Table(Kept).Rows.Count >= MaxKept)
                DeleteUnkept(player);
            kept = Copy(Find(owner, uid)!, player, Kept);
            kept["collected"] = 0;
            if (owner != player)
                CopyStory(player, owner, uid);
        }
        // Add or remove the mark. A copy that was just made has none, so it gets it here.
        var isKept = kept.Int("collected") == 0;
        kept["collected"] = isKept ? 1 : 0;
        foreach (var list in new string[] { Mine, Folded })
            if (player.Thing.Table(list).RowBy("battle uid", uid) is { } report)
                report["collected"] = kept["collected"];
        return isKept;
    }

    /// <summary>Deletes the reports from which the player has removed the mark.</summary>
    static void DeleteUnkept(Player player)
    {
        var unkept = player.Thing.Table(Kept).Rows.Where(static report => report.Int("collected") == 0).ToList();
        foreach (var report in unkept)
        {
            report.Table.Remove(report);
            DeleteStory(player, report.Text("battle uid"));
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
            if (
                report.Int("collected") == 1
                && player.Thing.Table(Kept).RowBy("battle uid", report.Text("battle uid")) is null
            )
                Copy(report, player, Kept);
    }

    static void CopyStory(Player player, Player owner, string uid)
    {
        if (StoryOf(player, uid) is null && StoryOf(owner, uid) is { } story)
            player.World.Give(player, Battle, copy =>
            {
                foreach (var text in new string[] { "uid", "attacker", "defender", "result", "actions" })
                    copy[text] = story[text];
            });
        foreach (var earlier in EarlierFights(owner, uid).Reverse())
        {
            if (player.Thing.Table(Folded).RowBy("battle uid", earlier.Text("battle uid")) is null)
                Copy(earlier, player, Folded)["led to"] = uid;
            CopyStory(player, owner, earlier.Text("battle uid"));
        }
    }

    /// <summary>Returns a report as it is sent in lists.</summary>
    /// <param name="reader">The player who reads the list. In an ally's list, they see their own marks.</param>
    public static ReportSummary SummaryOf(Row report, Player reader) =>
        new()
        {
            Time = report.Long("battle time"),
            Battle = report.Text("battle uid"),
            Kind = report.Int("sub type"),
            X = report.Int("x"),
            Y = report.Int("y"),
            Result = (FightResultType)report.Int("result"),
            IsRead = report.Int("read") == 1,
            IsKept = reader.Thing.Table(Kept).RowBy("battle uid", report.Text("battle uid"))?.Int("collected") == 1,
            Place = (AttackResult)report.Int("occupy result"),
            Fights = report.Int("sub items"),
            Series = report.Int("flow id"),
            Text = report.Text("report text"),
        };

    static void CountUnread(Player player) =>
        player.Thing["BattleReportUnreadNums"] = Of(player).Count(static report => report.Int("read") == 0);

    /// <summary>
    /// Moves the report of a march's previous fight, and those before it, into the report of the next one.
    /// </summary>
    /// <returns>The number of earlier fights.</returns>
    static int Fold(Player player, string before, string into)
    {
        if (player.Thing.Table(Mine).RowBy("battle uid", before) is not { } report)
            return 0;
        foreach (var earlier in EarlierFights(player, before).ToList())
            earlier["led to"] = into;
        var folded = Copy(report, player, Folded);
        folded["led to"] = into;
        folded["sub items"] = 1;
        report.Table.Remove(report);
        return report.Int("sub items");
    }

    static Row Copy(Row report, Player player, string list) =>
        player
            .Thing.Table(list)
            .Add([.. player.Thing.Table(Mine).Layout.Fields.Select(field => (field.Name, report[field.Name]))]);

    /// <summary>
    /// Deletes the data for watching a battle again, and the earlier fights of the same march, if none of the player's
    /// lists contains the battle any more.
    /// </summary>
    public static void DeleteStory(Player player, string uid)
    {
        if (Find(player, uid) is not null)
            return;
        foreach (var earlier in EarlierFights(player, uid).ToList())
        {
            earlier.Table.Remove(earlier);
            DeleteStory(player, earlier.Text("battle uid"));
        }
        if (StoryOf(player, uid) is { } story)
            player.World.Take(player, story);
    }
}
