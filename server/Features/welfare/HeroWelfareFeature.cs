using Common;
using Server.World;

namespace Server.Features;

/// <summary>What players do for their heroes is rewarded with packets, from which new heroes are drawn.</summary>
sealed class HeroWelfareFeature(LocalServer server) : IFeature
{
    const int Open = 0, Get = 1, Given = 0;
    const int Doing = 0, Taken = 1, Ready = 2;
    const int NewWorld = 2;

    /// <summary>The tasks by the kinds of their table.</summary>
    static int KindOf(GameEvent what) => what switch
    {
        GameEvent.Recruited => 1,
        GameEvent.WonInTavern => 2,
        GameEvent.HeroLevel => 3,
        GameEvent.StarGained => 4,
        GameEvent.SkillGained => 5,
        _ => 0,
    };

    public void Register(Router router)
    {
        server.Events.Listen(static (player, what, _, _) =>
        {
            if (what == GameEvent.Entered) Fill(player);
            else if (KindOf(what) is > 0 and var kind) Count(player, kind);
        });
        // The window reads the record, which is there already.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_WELFARE, Open, static (_, _) => { });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_WELFARE, Get, static (session, args) => Take(session, args.Int()));
    }

    static Table Tasks(Player player) => player.Thing.Table("herow_type_count_rec");

    static void Fill(Player player)
    {
        foreach (var task in GameTables.Get("HeroWelfare").Rows)
            if (Tasks(player).RowBy("task id", task.Int("TaskID")) is null) Tasks(player).Add(("task id", task.Int("TaskID")));
    }

    static void Count(Player player, int kind)
    {
        Fill(player);
        foreach (var task in GameTables.Get("HeroWelfare").Rows.Where(task => task.Int("TaskType") == kind))
        {
            var row = Tasks(player).RowBy("task id", task.Int("TaskID"))!;
            if (row.Int("state") != Doing) continue;
            row["progress"] = row.Int("progress") + 1;
            if (row.Int("progress") >= task.Int("MaxCount")) row["state"] = Ready;
        }
    }

    static void Take(Session session, int id)
    {
        if (Tasks(session.Me).RowBy("task id", id) is not { } row || row.Int("state") != Ready || GameTables.Get("HeroWelfare").Find("TaskID", id) is not { } task) return;
        row["state"] = Taken;
        Rewards.Give(session.Me, Rewards.Of(task.Int(session.Role.Int("WorldType") < NewWorld ? "RewardID1" : "RewardID2")));
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_WELFARE, Given, id);
    }
}
