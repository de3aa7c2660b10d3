using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Battle reports: players read the details, watch battles again, keep some reports for good, and see those of their
/// alliance.
/// </summary>
sealed class ReportFeature(LocalServer server) : IFeature
{
    const int Personal = 0;
    const int Alliance = 1;
    const int Kept = 2;
    const int Shared = 3;

    /// <summary>
    /// The value by which clients ask for all reports. Other values stand for attacks or defences only.
    /// </summary>
    const int AllKinds = 0;
    const int Most = 50;

    public void Register(Router router)
    {
        router.On(CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS, OnList);
        router.On(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, OnDetail);
        router.On(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL, static (session, _) =>
        {
            BattleReports.ReadAll(session.Me);
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_ALL_READ);
        });
        router.On(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, OnKeep);
        router.On(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY, OnSeries);
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => BattleReports.PrepareKept(player));
    }

    /// <summary>
    /// Sends the reports that the player keeps, or those of other alliance members. Clients already have the player's
    /// own.
    /// </summary>
    void OnList(Session session, Args args)
    {
        var source = args.Int();
        var kind = args.Int();
        var start = args.Int();
        var amount = args.Int();
        var all = source switch
        {
            Alliance => Allies(session.Me)
                .SelectMany(static ally => BattleReports.Of(ally).Select(report => (Owner: ally, Report: report))),
            Kept => BattleReports.KeptBy(session.Me).Select(report => (Owner: session.Me, Report: report)),
            _ => [],
        };
        var found = all.Where(one => kind == AllKinds || one.Report.Int("sub type") == kind - 1)
            // Several fights can have the same time. The latest of them was added last.
            .Reverse()
            .OrderByDescending(static one => one.Report.Long("battle time"))
            // Leave out the drills of other members: each has several a day, and they would hide the real battles.
            .Where(one => source != Alliance || !BattleReports.IsDrill(one.Report))
            .Skip(Math.Max(0, start))
            .Take(Math.Clamp(amount, 0, Most))
            .ToList();
        session.Reply(
            SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS,
            [
                source,
                kind,
                found.Count,
                .. found.SelectMany(one =>
                    source == Alliance
                        ? [.. BattleReports.ItemOf(one.Report, session.Me), new WideText(one.Owner.Name)]
                        : BattleReports.ItemOf(one.Report, session.Me)
                ),
            ]
        );
    }

    IEnumerable<Player> Allies(Player me) =>
        server.World.Players.Where(other => other != me && Targets.AreAllies(me, other));

    /// <summary>
    /// Sends the details of a battle. If it was shared in the chat, the reader's client doesn't have its report yet, so
    /// that is sent, too.
    /// </summary>
    void OnDetail(Session session, Args args)
    {
        var source = args.Int();
        var uid = args.Text();
        var owner = source == Shared ? server.World.PlayerBy(args.Text()) : OwnerOf(session.Me, source, uid);
        // A player's battles are private until they share them.
        if (
            owner is null
            || BattleReports.StoryOf(owner, uid) is not { } story
            || source == Shared && story.Int("shared") == 0
        )
        {
            session.Refuse("UIBattleReport_Unknown");
            return;
        }
        if (source == Personal)
            BattleReports.Read(session.Me, uid);
        object[] battle =
        [
            new WideText(story.Text("actions")),
            story.Text("attacker"),
            story.Text("defender"),
            story.Text("result"),
        ];
        if (source == Shared && BattleReports.Find(owner, uid) is { } report)
            session.Reply(
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT,
                [.. BattleReports.ItemOf(report, session.Me), .. battle]
            );
        else
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO, [.. battle, uid]);
    }

    /// <summary>Returns the player whose report of the battle may be read, or null if there is none.</summary>
    Player? OwnerOf(Player me, int source, string uid) =>
        source switch
        {
            Personal or Kept => me,
            Alliance => Allies(me).FirstOrDefault(ally => BattleReports.StoryOf(ally, uid) is not null),
            _ => null,
        };

    void OnKeep(Session session, Args args)
    {
        var uid = args.Text();
        var source = args.Int();
        var full =
            BattleReports.KeptBy(session.Me).Count >= BattleReports.MaxKept
            && BattleReports.KeptBy(session.Me).All(report => report.Text("battle uid") != uid);
        if (full)
            session.Refuse("BattleReport_KeepsEnough", BattleReports.MaxKept);
        else if (
            OwnerOf(session.Me, source, uid) is not { } owner
            || BattleReports.Keep(session.Me, owner, uid) is not { } kept
        )
            session.Refuse("UIBattleReport_Unknown");
        else
            session.Reply(
                kept ? SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT : SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT,
                uid
            );
    }

    /// <summary>Sends the earlier fights that are grouped under a report.</summary>
    void OnSeries(Session session, Args args)
    {
        var source = args.Int();
        var uid = args.Text();
        var earlier = OwnerOf(session.Me, source, uid) is { } owner ? BattleReports.Before(owner, uid).ToList() : [];
        session.Reply(
            SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY,
            [earlier.Count, uid, .. earlier.SelectMany(report => BattleReports.ItemOf(report, session.Me))]
        );
    }
}
