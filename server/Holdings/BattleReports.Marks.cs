using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Which battles a player has read of, and which he keeps.</summary>
static partial class BattleReports
{
    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table("ReportPersonallyRec").Rows;

    public static void ReadAll(Player player)
    {
        foreach (var report in Of(player)) report["read"] = 1;
        CountUnread(player);
    }

    /// <summary>Keeps a report, or no longer.</summary>
    /// <returns>What holds from now on; null for an unknown report.</returns>
    public static bool? Keep(Player player, string uid)
    {
        if (Of(player).FirstOrDefault(report => report.Text("battle uid") == uid) is not { } report) return null;
        report["collected"] = 1 - report.Int("collected");
        return report.Int("collected") == 1;
    }

    /// <summary>All of a report, as lists of them are sent.</summary>
    public static object[] ItemOf(Row report) =>
    [
        report.Long("battle time"), report.Text("battle uid"), report.Int("sub type"), report.Int("x"), report.Int("y"), report.Int("result"), report.Int("read"),
        report.Int("collected"), report.Int("occupy result"), report.Int("sub items"), report.Int("flow id"), new WideText(report.Text("report text")),
    ];

    static void CountUnread(Player player) => player.Thing["BattleReportUnreadNums"] = Of(player).Count(static report => report.Int("read") == 0);

    /// <summary>The next to be forgotten.</summary>
    static Row Oldest(Table reports) => reports.Rows.FirstOrDefault(static report => report.Int("collected") == 0) ?? reports.Rows[0];
}
