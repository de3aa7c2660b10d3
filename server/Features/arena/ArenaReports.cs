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
    const int Most = 50;

    public void Register(Router router)
    {
        router.On(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, OnList);
        router.On(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, OnDetail);
    }

    public static Row Tell(
        Player player,
        bool attacked,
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
        while (reports.Rows.Count >= Most)
        {
            var oldest = reports.Rows[0];
            reports.Remove(oldest);
            BattleReports.Forget(player, oldest.Text("battle uid"));
        }
        var (text, result) = BattleReports.Record(
            player,
            attacked,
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
            ("sub type", attacked ? 0 : 1),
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
                Fight = FightOf(BattleReports.StoryOf(session.Me, report.Text("battle uid"))!),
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

    static ArenaFight FightOf(Thing story) =>
        new()
        {
            Actions = story.Text("actions"),
            Attacker = story.Text("attacker"),
            Defender = story.Text("defender"),
            Result = story.Text("result"),
        };

    static void OnList(Session session, Args args) => SendList(session, args.Int(), args.Int(), args.Int(), args.Int());

    /// <summary>Sends the player's reports, latest first.</summary>
    static void SendList(Session session, int source, int kind, int start, int count)
    {
        var found = session
            .Role.Table(Reports)
            .Rows.Where(report => kind == AllKinds || report.Int("sub type") == kind - 1)
            .Reverse()
            .Skip(Math.Max(0, start))
            .Take(Math.Clamp(count, 0, Most))
            .ToList();
        session.Reply(
            SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST,
            new ArenaReportList
            {
                Source = source,
                Kind = kind,
                Reports = [.. found.Select(SummaryOf)],
            }
        );
    }

    void OnDetail(Session session, Args args)
    {
        var source = args.Int();
        var uid = args.Text();
        var owner = source switch
        {
            Personal => session.Me,
            Shared => server.World.PlayerBy(args.Text()),
            _ => null,
        };
        // Reports of other players can only be read if they were shared.
        if (
            owner?.Thing.Table(Reports).RowBy("battle uid", uid) is not { } report
            || BattleReports.StoryOf(owner, uid) is not { } story
            || source == Shared && story.Int("shared") == 0
        )
        {
            session.Refuse("UIBattleReport_Unknown");
            // The report was deleted to make room for a newer one, so the player's list is outdated.
            if (source == Personal)
                SendList(session, Personal, AllKinds, 0, Most);
        }
        else
        {
            session.Reply(
                SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO,
                new ArenaReportDetail
                {
                    Fight = FightOf(story),
                    Source = source,
                    Owner = owner.Uid,
                    Report = SummaryOf(report),
                }
            );
        }
    }
}
