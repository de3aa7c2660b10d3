using Common;
using Server.World;

namespace Server.Features;

/// <summary>The talents of heroes.</summary>
sealed class TalentFeature : IFeature
{
    const int Tree = 2;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_TREE, Tree, OnTree);

    /// <summary>What a hero has learned in one tree.</summary>
    static void OnTree(Session session, Args args)
    {
        if (Heroes.Of(session.Me, args.Text()) is not { } hero) return;
        var tree = args.Int();
        var points = hero.Table("TalentTreeRec").Rows.Where(row => row.Int("tree id") == tree).ToList();
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE, [Tree, points.Count, .. points.SelectMany(row => new object[] { tree, row.Int("node id"), row.Int("node level") })]);
    }
}
