using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Tasks. Main tasks follow each other, and a few branch tasks are open at a time. The progress of a task includes what
/// the player did before they got it, since their first day. For tasks of the first days and of the ruins it begins
/// with the current day, and for tasks of trade houses and guests at zero.
/// </summary>
sealed class TaskFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The largest number of unfinished branch tasks for buildings. All other branch tasks together have the same
    /// limit.
    /// </summary>
    const int MaxBranchTasks = 3;

    /// <summary>The largest number of open growth tasks. Conquest tasks have the same limit.</summary>
    const int MaxGrowthTasks = 5;

    const long SecondsToFindOthers = ServerDays.Seconds;

    static IEnumerable<TaskMainConfig> Of(TaskKind type) => GameTables.Get<TaskMainConfig>().All("Type", (int)type);

    static PlayerTask? FindTask(Player player, int id) => player.Role.Tasks.Find(task => task.TaskId == id);

    static bool HasTask(Player player, int id) => FindTask(player, id) is not null;

    public void Register(Router router)
    {
        router.On<int>(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, HandIn);
        router.On<int>(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, OnExchange);
        server.Events.Listen(
            (player, what, _, amount) =>
            {
                if (what == GameEvent.Left)
                    return;
                if (what == GameEvent.DayBegun)
                    OpenTasksOfFirstDays(player, amount);
                foreach (var task in player.Role.Tasks)
                    UpdateProgress(player, task);
                if (what is GameEvent.Entered or GameEvent.Built or GameEvent.RegionFreed)
                    OpenNextTasks(player);
            }
        );
    }

    /// <summary>Gives the player new tasks until each type has its maximum number of open ones.</summary>
    public void OpenNextTasks(Player player)
    {
        OpenNextTasks(player, TaskKind.Main, limit: 1);
        OpenNextBranchTasks(player);
        OpenNextTasks(player, TaskKind.Growth, MaxGrowthTasks);
        OpenNextTasks(player, TaskKind.Conquest, MaxGrowthTasks);
    }

    void OpenNextTasks(Player player, TaskKind type, int limit)
    {
        var freePlaces = limit - Of(type).Count(row => IsBlocking(player, row));
        foreach (var row in Of(type).Where(row => IsNew(player, row)))
        {
            if (freePlaces <= 0)
                return;
            if (BlocksNextTask(Add(player, row)))
                freePlaces--;
        }
    }

    /// <summary>
    /// Gives the player new branch tasks. If one for a building can't be opened yet, the later tasks of other kinds
    /// wait for it.
    /// </summary>
    void OpenNextBranchTasks(Player player)
    {
        var branchTasks = Of(TaskKind.Branch).ToList();
        var openTasks = branchTasks.Where(row => IsBlocking(player, row)).ToLookup(TaskProgress.IsBuilding);
        var freePlacesForBuildings = MaxBranchTasks - openTasks[true].Count();
        var freePlacesForOthers = MaxBranchTasks - openTasks[false].Count();
        var isBuildingSkipped = false;
        foreach (var row in branchTasks.Where(row => IsNew(player, row)))
            if (!TaskProgress.IsBuilding(row))
            {
                if (freePlacesForOthers > 0 && !isBuildingSkipped && BlocksNextTask(Add(player, row)))
                    freePlacesForOthers--;
            }
            else if (freePlacesForBuildings <= 0 || !TaskProgress.CityAllows(player, row))
                isBuildingSkipped = true;
            else if (BlocksNextTask(Add(player, row)))
                freePlacesForBuildings--;
    }

    /// <summary>Returns whether the player has never had this task.</summary>
    static bool IsNew(Player player, TaskMainConfig row)
    {
        var id = row.ID;
        return !HasTask(player, id) && !player.Role.RewardedTasks.Exists(task => task.TaskId == id);
    }

    bool IsBlocking(Player player, TaskMainConfig row) => FindTask(player, row.ID) is { } task && BlocksNextTask(task);

    /// <summary>
    /// Returns whether an open task counts towards the limit of its type, so that the next one has to wait. A main task
    /// that needs other people does so only for a day. Otherwise the player could be stuck.
    /// </summary>
    bool BlocksNextTask(PlayerTask task) =>
        task.Type switch
        {
            TaskKind.Branch => task.State == TaskStatusTypes.TASK_STATUS_DOING,
            TaskKind.Main => server.Clock.Now - task.ReceiveTime < SecondsToFindOthers
                || !TaskProgress.NeedsOtherPlayers(
                    GameTables.Get<TaskMainConfig>().Find(task.TaskId)?.CriteriaType ?? 0
                ),
            _ => true,
        };

    /// <summary>Gives the tasks of the player's first days. They stay in the list when they are done.</summary>
    /// <param name="days">The number of days on which the player has logged in.</param>
    void OpenTasksOfFirstDays(Player player, long days)
    {
        foreach (var day in GameTables.Get<SevenLoginConfig>().Rows.Where(day => day.Day <= days))
        foreach (var id in day.Tasks.Select(int.Parse))
            if (!HasTask(player, id) && GameTables.Get<TaskMainConfig>().Find(id) is { } row)
                Add(player, row);
    }

    /// <summary>
    /// Gives the tasks of the ruins one by one, up to and including the first one that isn't done.
    /// </summary>
    public void OpenNextRuinsTask(Player player)
    {
        foreach (var row in Of(TaskKind.Ruins))
        {
            var task = FindTask(player, row.ID) ?? Add(player, row);
            if (task.State == TaskStatusTypes.TASK_STATUS_DOING)
                return;
        }
    }

    /// <summary>Returns an errand that a guest of the pub can ask for, or null if none is left.</summary>
    /// <param name="otherErrands">The errands that other guests at the table are asking for.</param>
    /// <param name="preferredErrand">The id of the errand to return if it is available, or 0 for any.</param>
    public static TaskMainConfig? PickErrand(Player player, IReadOnlySet<int> otherErrands, int preferredErrand)
    {
        var availableErrands = Of(TaskKind.Guest)
            .Where(errand => !otherErrands.Contains(errand.ID) && !HasTask(player, errand.ID))
            .ToList();
        if (availableErrands.Count == 0)
            return null;
        return availableErrands.Find(errand => errand.ID == preferredErrand)
            ?? availableErrands[Random.Shared.Next(availableErrands.Count)];
    }

    /// <summary>Gives the player the task for an errand that a guest of the pub asks for.</summary>
    /// <returns>False if the player already has this task.</returns>
    public bool AcceptErrand(Player player, int id)
    {
        if (HasTask(player, id) || GameTables.Get<TaskMainConfig>().Find(id) is not { } row)
            return false;
        Add(player, row);
        return true;
    }

    /// <summary>Removes all tasks of a type, because their time is over.</summary>
    /// <returns>The rewards of those that were done but not handed in.</returns>
    public static List<Drop> RemoveTasks(Player player, TaskKind type)
    {
        var uncollectedRewards = new List<Drop>();
        foreach (var task in player.Role.Tasks.Where(task => task.Type == type).ToList())
        {
            if (
                task.State == TaskStatusTypes.TASK_STATUS_CANSUBMIT
                && GameTables.Get<TaskMainConfig>().Find(task.TaskId) is { } row
            )
                uncollectedRewards.AddRange(Rewards.Of(row.AwardID));
            task.Table.Remove(task);
        }
        return uncollectedRewards;
    }

    public PlayerTask Add(Player player, TaskMainConfig row)
    {
        var task = player.Role.Tasks.Add(
            new()
            {
                TaskId = row.ID,
                Type = row.Type,
                State = TaskStatusTypes.TASK_STATUS_DOING,
                CurrentValues = "0",
                TotalValues = $"{row.TotalCount}",
                ReceiveTime = server.Clock.Now,
                Start = StartOf(player, row),
            }
        );
        UpdateProgress(player, task);
        return task;
    }

    /// <summary>Returns the player's total from which the progress of a new task is counted.</summary>
    static long StartOf(Player player, TaskMainConfig row)
    {
        if (TaskProgress.EventsFor(row.Details) is not { } counted)
            return 0;
        return row.Type switch
        {
            TaskKind.FirstDays or TaskKind.Ruins => Totals.AtStartOfDay(player, counted),
            TaskKind.TradeHouse or TaskKind.Guest => Totals.Of(player, counted),
            _ => 0,
        };
    }

    void UpdateProgress(Player player, PlayerTask task)
    {
        if (
            task.State != TaskStatusTypes.TASK_STATUS_DOING
            || GameTables.Get<TaskMainConfig>().Find(task.TaskId) is not { } row
        )
            return;
        var total = row.TotalCount;
        var oldProgress = long.Parse(task.CurrentValues);
        var newProgress = oldProgress;
        if (TaskProgress.Of(player, row.Details, server.Clock) is { } progress)
            newProgress = progress;
        else if (TaskProgress.EventsFor(row.Details) is { } counted)
            newProgress = Totals.Since(player, task, counted);
        newProgress = Math.Min(total, newProgress);
        if (newProgress != oldProgress)
            task.CurrentValues = newProgress.ToString();
        if (newProgress >= total)
            task.State = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
    }

    /// <summary>
    /// Takes the goods that a task requires, and gives a random item for them. The task's own reward can be collected
    /// afterwards.
    /// </summary>
    static void OnExchange(Session session, int id)
    {
        if (
            FindTask(session.Me, id) is not { } task
            || task.State != TaskStatusTypes.TASK_STATUS_DOING
            || GameTables.Get<TaskMainConfig>().Find(id) is not { } row
        )
            return;
        if (
            row.CriteriaType != TaskCriteria.GiveItems
            || ExchangeTask.Read(row.Details.Text) is not { } offer
            || !Costs.Pay(session, (offer.Good, offer.Count))
        )
            return;
        task.CurrentValues = task.TotalValues;
        task.State = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        var prize = Chance.Draw(offer.Outcomes, static outcome => outcome.Weight)!;
        Rewards.Show(session, Rewards.Give(session.Me, [Rewards.One(prize.Good, prize.Count)]));
        session.Reply(SC_TaskSubMsg.SC_TASK_SUB_EXCHANGE_SUCCESS, new TaskExchange { Task = id, Item = prize.Good });
    }

    void HandIn(Session session, int id)
    {
        if (
            FindTask(session.Me, id) is not { } task
            || task.State != TaskStatusTypes.TASK_STATUS_CANSUBMIT
            || GameTables.Get<TaskMainConfig>().Find(id) is not { } row
        )
            return;
        // Tasks of a trade house can't be handed in here, because the player must do that at the trade house.
        if (row.Type == TaskKind.TradeHouse)
            return;
        if (row.Type is TaskKind.FirstDays or TaskKind.Ruins)
            task.State = TaskStatusTypes.TASK_STATUS_REWARDED;
        else
        {
            session.Role.Tasks.Remove(task);
            // Guests of the pub may ask for the same errand again, so it isn't recorded as done.
            if (row.Type != TaskKind.Guest)
                session.Role.RewardedTasks.Add(new() { TaskId = id });
        }
        Rewards.Give(session.Me, Rewards.Of(row.AwardID));
        OpenNextTasks(session.Me);
        session.Reply(SC_TaskSubMsg.SC_TASK_SUB_SUBMIT_SUCCESS, id);
        if (row.Type == TaskKind.Guest)
            server.Events.Tell(session.Me, GameEvent.ErrandDone, id);
    }
}
