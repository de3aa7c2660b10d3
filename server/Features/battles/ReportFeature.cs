using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Players read more of their battles and watch them again, keep some for good, and see those of their alliance.</summary>
sealed class ReportFeature(LocalServer server) : IFeature
{
    const int Personal = 0, Alliance = 1, Kept = 2, Shared = 3;
    /// <summary>What clients ask to see: all, or by how the battle began.</summary>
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
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => BattleReports.ListKept(player));
    }

    /// <summary>What the player keeps, or the battles of his alliance: its members see each other's. His own he has already.</summary>
    void OnList(Session session, Args args)
    {
        var (source, kind, start, amount) = (args.Int(), args.Int(), args.Int(), args.Int());
        var all = source switch
        {
            Alliance => Allies(session.Me).SelectMany(static ally => BattleReports.Of(ally).Select(report => (Owner: ally, Report: report))),
            Kept => BattleReports.KeptBy(session.Me).Select(report => (Owner: session.Me, Report: report)),
            _ => [],
        };
        var found = all
            .Where(one => kind == AllKinds || one.Report.Int("sub type") == kind - 1)
            // Several fights may share a second: the latest was written last.
            .Reverse().OrderByDescending(static one => one.Report.Long("battle time"))
            // Each member has several drills a day: nobody would find the war among them.
            .Where(one => source != Alliance || !BattleReports.IsDrill(one.Report))
            .Skip(Math.Max(0, start)).Take(Math.Clamp(amount, 0, Most)).ToList();
        session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS, [source, kind, found.Count, .. found.SelectMany(one =>
            source == Alliance ? [.. BattleReports.ItemOf(one.Report, session.Me), new WideText(one.Owner.Name)]
                : BattleReports.ItemOf(one.Report, session.Me))]);
    }

    IEnumerable<Player> Allies(Player me) => server.World.Players.Where(other => other != me && Targets.AreAllies(me, other));

    /// <summary>A shared battle comes whole, since who reads it knows nothing of it yet.</summary>
    void OnDetail(Session session, Args args)
    {
        var (source, uid) = (args.Int(), args.Text());
        var owner = source == Shared ? server.World.PlayerBy(args.Text()) : OwnerOf(session.Me, source, uid);
        // What its player has shown to nobody is his own.
        if (owner is null || BattleReports.StoryOf(owner, uid) is not { } story || source == Shared && story.Int("shared") == 0)
        {
            session.Refuse("UIBattleReport_Unknown");
            return;
        }
        if (source == Personal) BattleReports.Read(session.Me, uid);
        object[] battle = [new WideText(story.Text("actions")), story.Text("attacker"), story.Text("defender"), story.Text("result")];
        if (source == Shared && BattleReports.Find(owner, uid) is { } report)
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT, [.. BattleReports.ItemOf(report, session.Me), .. battle]);
        else session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO, [.. battle, uid]);
    }

    /// <summary>Whose battle the player may read of; null for nobody.</summary>
    Player? OwnerOf(Player me, int source, string uid) => source switch
    {
        Personal or Kept => me,
        Alliance => Allies(me).FirstOrDefault(ally => BattleReports.StoryOf(ally, uid) is not null),
        _ => null,
    };

    void OnKeep(Session session, Args args)
    {
        var (uid, source) = (args.Text(), args.Int());
        var full = BattleReports.KeptBy(session.Me).Count >= BattleReports.MostKept
            && BattleReports.KeptBy(session.Me).All(report => report.Text("battle uid") != uid);
        if (full) session.Refuse("BattleReport_KeepsEnough", BattleReports.MostKept);
        else if (OwnerOf(session.Me, source, uid) is not { } owner || BattleReports.Keep(session.Me, owner, uid) is not { } kept)
            session.Refuse("UIBattleReport_Unknown");
        else session.Reply(kept ? SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT : SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT, uid);
    }

    /// <summary>The fights that are folded into another one.</summary>
    void OnSeries(Session session, Args args)
    {
        var (source, uid) = (args.Int(), args.Text());
        var earlier = OwnerOf(session.Me, source, uid) is { } owner ? BattleReports.Before(owner, uid).ToList() : [];
        session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY,
            [earlier.Count, uid, .. earlier.SelectMany(report => BattleReports.ItemOf(report, session.Me))]);
    }
}
