using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The keepers of trade houses ask for favours, one after the other. A player sees to one at a time; some of them send his ship to
/// another house and back.
/// </summary>
sealed class HouseErrandFeature(LocalServer server) : IFeature
{
    const int New = 0, HasOne = 1, AllDone = 2;
    const int SailToHouse = 150, Done = 2;

    public void Register(Router router)
    {
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, static (session, args) => OnAsk(session, args.Int()));
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID, OnAccept);
        router.On(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID, (session, args) => OnSubmit(session, args.Int(), args.Int()));
        router.EverySecond(_ =>
        {
            foreach (var player in server.World.Players)
                foreach (var errand in Errands(player).Rows)
                    if (errand.Int("task id") is > 0 and var task && IsLost(player, task)) End(player, errand, task);
        });
    }

    /// <summary>Nobody sails for it any more, so it would keep its player from all others.</summary>
    static bool IsLost(Player player, int task) => TaskOf(task)?.Int("CriteriaType") == SailToHouse
        && player.Thing.Table("TaskRecord").RowBy("task id", task)?.Int("state") != Done
        && !player.Own(Schema.ArmyOwner).Any(army => army.Int("TradeHouseTalkTaskID") == task);

    void End(Player player, Row errand, int task)
    {
        if (player.Thing.Table("TaskRecord").RowBy("task id", task) is { } row) row.Table.Remove(row);
        errand["task id"] = 0;
        // His captains knew a far house for its sake alone.
        server.Rules.Feature<ShipyardFeature>().Recount(player);
    }

    static PlainRow? TaskOf(int task) => GameTables.Get("TaskMain").Find("ID", task);

    /// <summary>What a player does for the houses, and what he has done.</summary>
    static Table Errands(Player player) => player.Thing.Table("trade_house_new_task_uid_rec");

    static PlainRow? Next(Player player, int house)
    {
        var done = (Errands(player).RowBy("source trade", house)?.Text("pairs text") ?? "").Split(':').Select(static pair => pair.Split(',')[0]).ToHashSet();
        return GameTables.Get("TradeErrand").Rows.FirstOrDefault(errand => errand.Int("TradeID") == house && !done.Contains(errand["TaskID"]));
    }

    /// <summary>Whether its keeper has asked him for something that is not done yet, or not yet paid.</summary>
    public static bool Waits(Player player, PlainRow house) => Errands(player).RowBy("source trade", TradeHouses.IdOf(house))?.Int("task id") > 0;

    static bool IsBusy(Player player) => Errands(player).Rows.Any(static errand => errand.Int("task id") > 0);

    static void OnAsk(Session session, int house)
    {
        var next = Next(session.Me, house);
        session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, next is null ? AllDone : IsBusy(session.Me) ? HasOne : New,
            house, next?.Int("TaskID") ?? 0);
    }

    void OnAccept(Session session, Args args)
    {
        var (player, house, task, army) = (session.Me, args.Int(), args.Int(), Armies.Of(session.Me, args.Text()));
        // The client says it once more when it shows the way.
        if (Errands(player).RowBy("source trade", house)?.Int("task id") != task)
        {
            if (army is null || VoyageFeature.HouseOf(player, army) is not { } at || TradeHouses.IdOf(at) != house)
            {
                session.Refuse("Trade_NobodyThere");
                return;
            }
            if (IsBusy(player) || Next(player, house)?.Int("TaskID") != task || TaskOf(task) is not { } row) return;
            var sails = row.Int("CriteriaType") == SailToHouse;
            if (sails && Trades.With(player, army) is not null)
            {
                session.Refuse("Trade_Unsold");
                return;
            }
            (Errands(player).RowBy("source trade", house) ?? Errands(player).Add(("source trade", house)))["task id"] = task;
            server.Rules.Feature<TaskFeature>().Add(player, row);
            if (sails) SendWord(player, army, at, row.Int("CriteriaInfo"), task);
        }
        session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID, house, task);
    }

    void SendWord(Player player, Thing army, PlainRow from, int to, int task)
    {
        (army["TradeHouseTalkSrcTradeID"], army["TradeHouseTalkDstTradeID"], army["TradeHouseTalkTaskID"]) = (TradeHouses.IdOf(from), to, task);
        server.Rules.Feature<MarchFeature>().Sail(player, army, March.WithWord, TradeHouses.PlaceOf(from), TradeHouses.PlaceOf(TradeHouses.Of(to)!));
    }

    /// <summary>The other house has what it was sent, and the ship turns round.</summary>
    public void Deliver(Player player, Thing army, (int X, int Y) place)
    {
        if (player.Thing.Table("TaskRecord").RowBy("task id", army.Int("TradeHouseTalkTaskID")) is { } task)
            (task["current values"], task["state"]) = (task["total values"], Done);
        server.Rules.Feature<VoyageFeature>().SailBack(player, army, March.WithAnswer, place, army.Int("TradeHouseTalkSrcTradeID"));
    }

    void OnSubmit(Session session, int house, int task)
    {
        var player = session.Me;
        if (Errands(player).RowBy("source trade", house) is not { } errand || errand.Int("task id") != task || task == 0) return;
        if (player.Thing.Table("TaskRecord").RowBy("task id", task) is not { } done || done.Int("state") != Done) return;
        if (!player.Own(Schema.ArmyOwner).Any(army => VoyageFeature.HouseOf(player, army) is { } at && TradeHouses.IdOf(at) == house))
        {
            session.Refuse("Trade_NobodyThere");
            return;
        }
        End(player, errand, task);
        errand["pairs text"] = errand.Text("pairs text") is { Length: > 0 } before ? $"{before}:{task},1" : $"{task},1";
        Rewards.Give(player, Rewards.Of(TaskOf(task)!.Int("AwardID")));
        session.Reply(SC_TaskSubMsg.SC_TASK_SUB_SUBMIT_SUCCESS, task);
        session.Reply(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID, house, task);
    }
}
