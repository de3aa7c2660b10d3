using Server.Wire;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Which battles a player has read of, and which he keeps. A march that fights several armies in a row is one report: that of its last
/// fight, into which the earlier ones are folded.
/// </summary>
public static partial class BattleReports
{
    const string Mine = "ReportPersonallyRec", Kept = "ReportFavoritesRec", Folded = "ReportOverlayRec";
    /// <summary>Nobody keeps more.</summary>
    public const int MostKept = 50;

    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table(Mine).Rows;
    public static IReadOnlyList<Row> KeptBy(Player player) => [.. player.Thing.Table(Kept).Rows.Where(static report => report.Int("collected") == 1)];

    /// <summary>The earlier fights of the same march, the latest first.</summary>
    public static IEnumerable<Row> Before(Player player, string uid) => player.Thing.Table(Folded).Rows.Where(report => report.Text("led to") == uid).Reverse();

    /// <summary>Wherever the player has it.</summary>
    public static Row? Find(Player player, string uid) =>
        player.Thing.Table(Mine).RowBy("battle uid", uid) ?? player.Thing.Table(Folded)
            .RowBy("battle uid", uid) ?? player.Thing.Table(Kept).RowBy("battle uid", uid);

    public static void Read(Player player, string uid)
    {
        if (player.Thing.Table(Mine).RowBy("battle uid", uid) is not { } report || report.Int("read") == 1) return;
        report["read"] = 1;
        CountUnread(player);
    }

    public static void ReadAll(Player player)
    {
        foreach (var report in Of(player)) report["read"] = 1;
        CountUnread(player);
    }

    /// <summary>
    /// Keeps a report, or no longer. One of somebody else is copied, and stays when he has forgotten it. Whoever lets go of one by mistake
    /// can take it back as long as he plays.
    /// </summary>
    /// <returns>What holds from now on; null for an unknown report.</returns>
    public static bool? Keep(Player player, Player owner, string uid)
    {
        var kept = player.Thing.Table(Kept).RowBy("battle uid", uid);
        if (kept is null && (Find(owner, uid) is null || StoryOf(owner, uid) is null)) return null;
        if (kept is null)
        {
            if (player.Thing.Table(Kept).Rows.Count >= MostKept) LetGo(player);
            kept = Copy(Find(owner, uid)!, player, Kept);
            kept["collected"] = 0;
            if (owner != player) TakeOver(player, owner, uid);
        }
        kept["collected"] = 1 - kept.Int("collected");
        foreach (var list in (string[])[Mine, Folded])
            if (player.Thing.Table(list).RowBy("battle uid", uid) is { } report) report["collected"] = kept["collected"];
        return kept.Int("collected") == 1;
    }

    /// <summary>Of those that he keeps no longer.</summary>
    static void LetGo(Player player)
    {
        foreach (var report in player.Thing.Table(Kept).Rows.Where(static report => report.Int("collected") == 0).ToList())
        {
            report.Table.Remove(report);
            Forget(player, report.Text("battle uid"));
        }
    }

    /// <summary>The player has come: in older worlds what he keeps stood among his own.</summary>
    public static void ListKept(Player player)
    {
        LetGo(player);
        foreach (var report in Of(player))
            if (report.Int("collected") == 1 && player.Thing.Table(Kept).RowBy("battle uid", report.Text("battle uid")) is null) Copy(report, player, Kept);
    }

    static void TakeOver(Player player, Player owner, string uid)
    {
        if (StoryOf(player, uid) is null && StoryOf(owner, uid) is { } story)
            player.World.Give(player, Battle, copy =>
            {
                foreach (var text in (string[])["uid", "attacker", "defender", "result", "actions"]) copy[text] = story[text];
            });
        foreach (var earlier in Before(owner, uid).Reverse())
        {
            if (player.Thing.Table(Folded).RowBy("battle uid", earlier.Text("battle uid")) is null) Copy(earlier, player, Folded)["led to"] = uid;
            TakeOver(player, owner, earlier.Text("battle uid"));
        }
    }

    /// <summary>All of a report, as lists of them are sent.</summary>
    /// <param name="reader">Of an ally's reports he keeps others than the ally himself.</param>
    public static object[] ItemOf(Row report, Player reader) =>
    [
        report.Long("battle time"), report.Text("battle uid"), report.Int("sub type"), report.Int("x"), report.Int("y"),
        report.Int("result"), report.Int("read"),
        reader.Thing.Table(Kept).RowBy("battle uid", report.Text("battle uid"))?.Int("collected") ?? 0, report.Int("occupy result"), report.Int("sub items"),
        report.Int("flow id"), new WideText(report.Text("report text")),
    ];

    static void CountUnread(Player player) => player.Thing["BattleReportUnreadNums"] = Of(player).Count(static report => report.Int("read") == 0);

    /// <summary>The earlier fights of a march go into the one that came after them.</summary>
    /// <returns>How many there are.</returns>
    static int Fold(Player player, string before, string into)
    {
        if (player.Thing.Table(Mine).RowBy("battle uid", before) is not { } report) return 0;
        foreach (var earlier in Before(player, before).ToList()) earlier["led to"] = into;
        var folded = Copy(report, player, Folded);
        (folded["led to"], folded["sub items"]) = (into, Fought);
        report.Table.Remove(report);
        return report.Int("sub items");
    }

    static Row Copy(Row report, Player player, string list) =>
        player.Thing.Table(list).Add([.. player.Thing.Table(Mine).Layout.Fields.Select(field => (field.Name, report[field.Name]))]);

    /// <summary>What stands in no list any more goes, with the fights that led to it.</summary>
    public static void Forget(Player player, string uid)
    {
        if (Find(player, uid) is not null) return;
        foreach (var earlier in Before(player, uid).ToList())
        {
            earlier.Table.Remove(earlier);
            Forget(player, earlier.Text("battle uid"));
        }
        if (StoryOf(player, uid) is { } story) player.World.Take(player, story);
    }
}
