using Common;
using Server.World;

namespace Server.Features;

/// <summary>What a player does each day brings him vitality, and that opens the day's boxes.</summary>
sealed class VitalityFeature(LocalServer server) : IFeature
{
    const int Take = 1;
    const string Market = "MarketGoods";

    /// <summary>The tasks by the numbers of their table.</summary>
    static int TaskOf(GameEvent what, string id) => what switch
    {
        GameEvent.Built => 1,
        GameEvent.Taxed => 2,
        GameEvent.Bought when id == Market => 3,
        GameEvent.Trained => 4,
        GameEvent.HeroLevel => 5,
        GameEvent.GuestsInvited => 6,
        GameEvent.Levied => 7,
        GameEvent.DayBegun => 8,
        GameEvent.AffairDecided => 9,
        _ => 0,
    };

    public void Register(Router router)
    {
        server.Events.Listen((player, what, id, _) =>
        {
            if (what == GameEvent.DayBegun) Begin(player);
            if (GameTables.Get("VitalityTask").Find("ID", TaskOf(what, id)) is { } task) Count(player, task);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_VITALITY, Take, static (session, args) => Open(session, args.Int()));
    }

    static void Begin(Player player)
    {
        player.Thing.Table("DailyVitalityRec").Clear();
        (player.Thing["VitalityValue"], player.Thing["VitalityRecv"]) = (0, 0);
    }

    static void Count(Player player, PlainRow task)
    {
        var counts = player.Thing.Table("DailyVitalityRec");
        var row = counts.RowBy("task id", task.Int("ID")) ?? counts.Add(("task id", task.Int("ID")));
        if (row.Int("count") >= task.Int("MaxCount")) return;
        row["count"] = row.Int("count") + 1;
        player.Thing["VitalityValue"] = player.Thing.Int("VitalityValue") + task.Int("Value");
        player.World.Events.Tell(player, GameEvent.Vitality, "", task.Int("Value"));
    }

    static void Open(Session session, int box)
    {
        var taken = session.Role.Int("VitalityRecv");
        var row = GameTables.Get("VitalityReward").Rows.FirstOrDefault(row => row.Int("Era") == Eras.Now(session.World) && row.Int("Index") == box);
        if (row is null || (taken & 1 << box) != 0 || session.Role.Int("VitalityValue") < row.Int("VitalityCount")) return;
        session.Role["VitalityRecv"] = taken | 1 << box;
        Rewards.Give(session.Me, Rewards.Of(row.Int("Reward")));
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_VITALITY, Take, box);
    }
}
