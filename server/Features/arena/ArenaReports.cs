using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Reports of arena fights, which players can read, watch and share. They are kept apart from the reports of battles on
/// the map.
/// </summary>
sealed class ArenaReports(LocalServer server) : IFeature
{
    public const string Reports = "arena_report_rec";

    const int Personal = 0;
    const int Shared = 2;
    const int AllKinds = 0;
    const int MaxReports = 50;

    public void Register(Router router)
    {
        router.On<AskArenaReports>(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, SendList);
        router.On<AskArenaFight>(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, OnDetail);
    }

    public static Row Add(
        Player player,
        bool isAttacker,
        string uid,
        uint seed,
        long now,
        BattleSide attacker,
        BattleSide defender,
        BattleOutcome battle,
        int score
    )
    {
        var reports = player.Thing.Table(Reports);
        while (reports.Rows.Count >= MaxReports)
        {
            var oldest = reports.Rows[0];
            reports.Remove(oldest);
            BattleReports.DeleteStory(player, oldest.Text("battle uid"));
        }
        var (text, result) = BattleReports.StoreBattle(
            player,
            isAttacker,
            uid,
            seed,
            BattlePrize.Arena,
            attacker,
            defender,
            battle
        );
        return reports.Add(
            ("battle time", now),
            ("battle uid", uid),
            ("sub type", isAttacker ? 0 : 1),
            ("result", result),
            ("score", score),
            ("report text", text)
        );
    }

    /// <summary>Shows the attacker the report right after the fight.</summary>
    public static void Show(Session session, Row report) =>
        session.Reply(
            SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_BY_UID,
            new ArenaFightReport
            {
                Report = SummaryOf(report),
                Recording = RecordingOf(BattleReports.StoryOf(session.Me, report.Text("battle uid"))!),
            }
        );

    static ArenaReport SummaryOf(Row report) =>
        new()
        {
            Time = report.Long("battle time"),
            FightId = report.Text("battle uid"),
            Kind = report.Int("sub type"),
            Result = (FightResultType)report.Int("result"),
            Points = report.Int("score"),
            Text = report.Text("report text"),
        };

    static BattleRecording RecordingOf(Thing story) =>
        new()
        {
            Actions = story.Text("actions"),
            Attacker = story.Text("attacker"),
            Defender = story.Text("defender"),
            Result = story.Text("result"),
        };

    /// <summary>Sends the player's reports, latest first.</summary>
    static void SendList(Session session, AskArenaReports order)
    {
        var listed = session
            .Role.Table(Reports)
            .Rows.Where(report => order.Kind == AllKinds || report.Int("sub type") == order.Kind - 1)
            .Reverse()
            .Skip(Math.Max(0, order.First))
            .Take(Math.Clamp(order.Count, 0, MaxReports))
            .ToList();
        session.Reply(
            SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST,
            new ArenaReportList
            {
                Source = order.Source,
                Kind = order.Kind,
                Reports = listed.ConvertAll(SummaryOf),
            }
        );
    }

    void OnDetail(Session session, AskArenaFight order)
    {
        var owner = order.Source switch
        {
            Personal => session.Me,
            Shared => server.World.PlayerBy(order.Sharer),
            _ => null,
        };
        // Reports of other players can only be read if they were shared.
        if (
            owner?.Thing.Table(Reports).RowBy("battle uid", order.FightId) is not { } report
            || BattleReports.StoryOf(owner, order.FightId) is not { } story
            || order.Source == Shared && story.Int("shared") == 0
        )
        {
            session.Refuse("UIBattleReport_Unknown");
            // The report was deleted to make room for a newer one, so the player's list is outdated.
            if (order.Source == Personal)
                SendList(session, new() { Count = MaxReports });
        }
        else
        {
            session.Reply(
                SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO,
                new ArenaReportDetail
                {
                    Recording = RecordingOf(story),
                    Source = order.Source,
                    Owner = owner.Uid,
                    Report = SummaryOf(report),
                }
            );
        }
    }
}
