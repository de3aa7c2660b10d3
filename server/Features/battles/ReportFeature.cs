using Common;
using Server.Wire;

namespace Server.Features;

/// <summary>Players read more of their battles, and watch them again.</summary>
sealed class ReportFeature : IFeature
{
    const int Detail = 2, Personal = 0;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT, Detail, OnDetail);

    static void OnDetail(Session session, Args args)
    {
        var (source, uid) = (args.Int(), args.Text());
        var story = source == Personal ? BattleReports.StoryOf(session.Me, uid) ?? BattleReports.Shared(session.World, uid) : null;
        if (story == null) session.Refuse("UIBattleReport_Unknown");
        else session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, Detail, new WideText(story.Text("actions")), story.Text("attacker"), story.Text("defender"), story.Text("result"), uid);
    }
}
