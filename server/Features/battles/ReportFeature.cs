using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Players read more of their battles and watch them again, keep some for good, and see those of their alliance.</summary>
sealed class ReportFeature(LocalServer server) : IFeature
{
    const int List = 1, Detail = 2, ReadAll = 3, Keep = 4;
    const int Personal = 0, Alliance = 1, Kept = 2, Shared = 3;
    const int SendList = 1, SendDetail = 2, SendKept = 3, SendNotKept = 4, SendAllRead = 5, SendShared = 6;
    /// <summary>What clients ask to see: all, or by how the battle began.</summary>
    const int AllKinds = 0;
    const int Most = 50;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, List, OnList);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, Detail, OnDetail);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, ReadAll, static (session, _) =>
        {
            BattleReports.ReadAll(session.Me);
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, SendAllRead);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, Keep, OnKeep);
    }

    /// <summary>Members of an alliance see each other's battles. Their own they have already.</summary>
    void OnList(Session session, Args args)
    {
        var (source, kind, start, amount) = (args.Int(), args.Int(), args.Int(), args.Int());
        var found = (source == Alliance ? Allies(session.Me) : []).SelectMany(static ally => BattleReports.Of(ally).Select(report => (Owner: ally, Report: report)))
            .Where(one => kind == AllKinds || one.Report.Int("sub type") == kind - 1)
            .OrderByDescending(static one => one.Report.Long("battle time"))
            .Skip(Math.Max(0, start)).Take(Math.Clamp(amount, 0, Most)).ToList();
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, [SendList, source, kind, found.Count, .. found.SelectMany(static one => (object[])[.. BattleReports.ItemOf(one.Report), new WideText(one.Owner.Name)])]);
    }

    IEnumerable<Player> Allies(Player me) => server.World.Players.Where(other => other != me && Targets.AreAllies(me, other));

    /// <summary>A shared battle comes whole, since who reads it knows nothing of it yet.</summary>
    void OnDetail(Session session, Args args)
    {
        var (source, uid) = (args.Int(), args.Text());
        var owner = source switch
        {
            Personal or Kept => session.Me,
            Alliance => Allies(session.Me).FirstOrDefault(ally => BattleReports.StoryOf(ally, uid) is not null),
            Shared => server.World.PlayerBy(args.Text()),
            _ => null,
        };
        // What its player has shown to nobody is his own.
        if (owner is null || BattleReports.StoryOf(owner, uid) is not { } story || source == Shared && story.Int("shared") == 0)
        {
            session.Refuse("UIBattleReport_Unknown");
            return;
        }
        object[] battle = [new WideText(story.Text("actions")), story.Text("attacker"), story.Text("defender"), story.Text("result")];
        if (source == Shared && BattleReports.Of(owner).FirstOrDefault(report => report.Text("battle uid") == uid) is { } report)
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, [SendShared, .. BattleReports.ItemOf(report), .. battle]);
        else session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, [SendDetail, .. battle, uid]);
    }

    static void OnKeep(Session session, Args args)
    {
        if (BattleReports.Keep(session.Me, args.Text()) is not { } kept) session.Refuse("UIBattleReport_Unknown");
        else session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, kept ? SendKept : SendNotKept);
    }
}
