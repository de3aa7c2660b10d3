using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Errands that the keepers of trade houses ask for, one after the other. Players know them as favours. A player can do
/// only one at a time. For some of them, a fleet has to sail to another house and back.
/// </summary>
sealed class HouseErrandFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<int>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, OnAsk);
        router.On<AcceptErrand>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID, OnAccept);
        router.On<SubmitErrand>(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID, OnSubmit);
        router.EverySecond(_ =>
        {
            foreach (var player in server.World.Players)
            foreach (var errands in player.Role.HouseErrands)
                if (errands.TaskId > 0 && IsLost(player, errands.TaskId))
                    End(player, errands);
        });
    }

    /// <summary>Returns whether an errand can't be finished, because no fleet is sailing for it any more.</summary>
    static bool IsLost(Player player, int task) =>
        TaskOf(task)?.CriteriaType == TaskCriteria.SailToHouse
        && !IsDone(player, task)
        && !player.Own<Army>().Any(army => army.TradeHouseTalkTaskID == task);

    /// <summary>Returns whether the player has done an errand and only needs to hand it in.</summary>
    static bool IsDone(Player player, int taskId) =>
        player.Role.Tasks.Exists(task => task.TaskId == taskId && task.State == TaskStatusTypes.TASK_STATUS_CANSUBMIT);

    /// <summary>Ends the current errand of a house.</summary>
    void End(Player player, HouseErrands errands)
    {
        var tasks = player.Role.Tasks;
        if (tasks.Find(task => task.TaskId == errands.TaskId) is { } task)
            tasks.Remove(task);
        errands.TaskId = 0;
        // The player may have been able to sail to a distant house only because of this errand.
        server.Rules.Feature<ShipyardFeature>().Update(player);
    }

    static TaskMainConfig? TaskOf(int task) => GameTables.Get<TaskMainConfig>().Find(task);

    /// <summary>Returns the errands of a house, or null if the player has never accepted one.</summary>
    static HouseErrands? ErrandsOf(Player player, int house) =>
        player.Role.HouseErrands.Find(errands => errands.SourceTrade == house);

    static TradeErrandConfig? FindNext(Player player, int house)
    {
        var doneTasks = ReadDoneTasks(ErrandsOf(player, house)?.PairsText ?? "");
        return GameTables
            .Get<TradeErrandConfig>()
            .Rows.FirstOrDefault(errand => errand.TradeID == house && !doneTasks.Contains($"{errand.TaskID}"));
    }

    /// <summary>Returns the errands that the player has done for a house.</summary>
    /// <param name="pairs">The tasks of the errands, each with a 1: "task,1:task,1".</param>
    static HashSet<string> ReadDoneTasks(string pairs) =>
        [.. pairs.Split(':').Select(static pair => pair.Split(',')[0])];

    /// <summary>Adds an errand to those that the player has done for a house.</summary>
    /// <inheritdoc cref="ReadDoneTasks"/>
    static string AddDoneTask(string pairs, int task) => pairs.Length > 0 ? $"{pairs}:{task},1" : $"{task},1";

    /// <summary>Returns whether the player has accepted an errand of a house and not handed it in yet.</summary>
    public static bool HasErrand(Player player, TradeHouseBaseDataConfig house) =>
        ErrandsOf(player, house.TradeID)?.TaskId > 0;

    static bool IsBusy(Player player) => player.Role.HouseErrands.Exists(static errands => errands.TaskId > 0);

    static void OnAsk(Session session, int house)
    {
        var next = FindNext(session.Me, house);
        var state = ErrandOffer.New;
        if (next is null)
            state = ErrandOffer.AllDone;
        else if (IsBusy(session.Me))
            state = ErrandOffer.OnlyOneAtATime;
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID,
            new ErrandReply
            {
                State = state,
                House = house,
                Task = next?.TaskID ?? 0,
            }
        );
    }

    void OnAccept(Session session, AcceptErrand order)
    {
        // Clients can send this order again for an errand that the player has already accepted. Confirm it without
        // accepting twice.
        var isAccepted = order.Task > 0 && ErrandsOf(session.Me, order.House)?.TaskId == order.Task;
        if (isAccepted || Accept(session, order))
            session.Reply(
                SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                new HouseErrand { House = order.House, Task = order.Task }
            );
    }

    /// <summary>
    /// Accepts an errand, and sends the fleet if the errand leads to another house. Returns false if the player can't.
    /// </summary>
    bool Accept(Session session, AcceptErrand order)
    {
        var player = session.Me;
        if (
            Armies.Of(player, order.Army) is not { } army
            || FleetFeature.HouseOf(player, army) is not { } house
            || house.TradeID != order.House
        )
        {
            session.Refuse(SeaTrade.NobodyThere);
            return false;
        }
        if (
            IsBusy(player)
            || FindNext(player, house.TradeID)?.TaskID != order.Task
            || TaskOf(order.Task) is not { } task
        )
            return false;
        var isVoyage = task.CriteriaType == TaskCriteria.SailToHouse;
        if (isVoyage && Trades.With(player, army) is not null)
        {
            session.Refuse(SeaTrade.Unsold);
            return false;
        }
        var errands = ErrandsOf(player, house.TradeID)
            ?? player.Role.HouseErrands.Add(new() { SourceTrade = house.TradeID });
        errands.TaskId = order.Task;
        server.Rules.Feature<TaskFeature>().Add(player, task);
        if (isVoyage)
            SendFleet(player, army, house, task.Details.Number("trade house"), order.Task);
        return true;
    }

    void SendFleet(Player player, Army army, TradeHouseBaseDataConfig from, int to, int task)
    {
        var goal = TradeHouses.PlaceOf(TradeHouses.Of(to)!);
        // The house can be farther away than the player's charts reach, and fog would hide the player's fleet there.
        Fog.ExploreProvince(player, server.Places.AreaAt(goal.X, goal.Y).Province);
        army.TradeHouseTalkSrcTradeID = from.TradeID;
        army.TradeHouseTalkDstTradeID = to;
        army.TradeHouseTalkTaskID = task;
        server
            .Rules.Feature<MarchFeature>()
            .Sail(player, army, MarchType.PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE, TradeHouses.PlaceOf(from), goal);
    }

    /// <summary>Completes an errand when the fleet arrives at the other house, and sends the fleet back.</summary>
    public void Deliver(Player player, Army army, (int X, int Y) place)
    {
        var taskId = army.TradeHouseTalkTaskID;
        if (player.Role.Tasks.Find(task => task.TaskId == taskId) is { } task)
        {
            task.CurrentValues = task.TotalValues;
            task.State = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        }
        server
            .Rules.Feature<FleetFeature>()
            .SailBack(
                player,
                army,
                MarchType.PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE,
                place,
                army.TradeHouseTalkSrcTradeID
            );
    }

    void OnSubmit(Session session, SubmitErrand order)
    {
        var (house, task) = (order.House, order.Task);
        var player = session.Me;
        var errands = ErrandsOf(player, house);
        if (errands?.TaskId != task || task == 0 || !IsDone(player, task))
            return;
        if (!FleetFeature.HasArmyAt(player, house))
        {
            session.Refuse(SeaTrade.NobodyThere);
            return;
        }
        End(player, errands);
        errands.PairsText = AddDoneTask(errands.PairsText, task);
        Rewards.Give(player, Rewards.Of(TaskOf(task)!.AwardID));
        session.Reply(SC_TaskSubMsg.SC_TASK_SUB_SUBMIT_SUCCESS, task);
        session.Reply(
            SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID,
            new HouseErrand { House = house, Task = task }
        );
    }
}
