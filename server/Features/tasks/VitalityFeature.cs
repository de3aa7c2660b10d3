using Common;
using Server.World;

namespace Server.Features;

/// <summary>The daily tasks, which give vitality. With enough of it, players open the boxes of the day.</summary>
sealed class VitalityFeature(LocalServer server) : IFeature
{
    /// <summary>The id of the task to log in.</summary>
    const int LoginTask = 8;

    /// <summary>The events that the tasks count, by the ids of the tasks in the table "VitalityTask".</summary>
    static readonly Dictionary<int, CountedEvents> countedEvents = new()
    {
        [1] = new(GameEvent.Built),
        [2] = new(GameEvent.Taxed),
        [3] = new(GameEvent.Bought, Shops.MarketGoods),
        [4] = new(GameEvent.Trained),
        [5] = new(GameEvent.HeroLevel),
        [6] = new(GameEvent.GuestsInvited),
        [7] = new(GameEvent.Levied),
        [LoginTask] = new(GameEvent.DayBegun),
        [9] = new(GameEvent.AffairDecided),
        [10] = new(GameEvent.FightWon),
    };

    public void Register(Router router)
    {
        server.Events.Listen(
            static (player, what, _, _) =>
            {
                foreach (var (id, counted) in countedEvents)
                    if (counted.What == what && GameTables.Get<VitalityTaskConfig>().Find(id) is { } task)
                        UpdateProgress(player, task, counted);
            }
        );
        router.EveryDay(BeginDay);
        router.On<int>(VitalityOrders.Open, OpenBox);
    }

    /// <summary>Begins a new day. Boxes that the player earned but didn't open arrive by mail.</summary>
    void BeginDay(Player player)
    {
        var unopenedRewards = Boxes(player)
            .Where(box => IsReady(player, box))
            .SelectMany(static box => Rewards.Of(box.Reward))
            .ToList();
        if (unopenedRewards.Count > 0)
            Mails.Send(player, "Vitality_Letter", "Vitality_LetterText", server.Clock.Now, [.. unopenedRewards]);
        player.Role.DailyTasks.Clear();
        player.Role.VitalityValue = 0;
        player.Role.VitalityRecv = 0;
        // For players who are online when a day begins, its login was counted before the table was cleared, so count it
        // again.
        if (GameTables.Get<VitalityTaskConfig>().Find(LoginTask) is { } task)
            UpdateProgress(player, task, countedEvents[LoginTask]);
    }

    /// <summary>Counts how often the player has done a task today, and gives the vitality for it.</summary>
    static void UpdateProgress(Player player, VitalityTaskConfig task, CountedEvents counted)
    {
        var id = task.ID;
        var dailyTasks = player.Role.DailyTasks;
        var dailyTask = dailyTasks.Find(daily => daily.TaskId == id)
            ?? dailyTasks.Add(new() { TaskId = id, Start = Totals.AtStartOfDay(player, counted) });
        var oldCount = dailyTask.Count;
        var newCount = (int)Math.Min(task.MaxCount, Totals.Since(player, dailyTask, counted));
        if (newCount <= oldCount)
            return;
        var vitality = (newCount - oldCount) * task.Value;
        dailyTask.Count = newCount;
        player.Role.VitalityValue += vitality;
        player.World.Events.Tell(player, GameEvent.Vitality, id: "", vitality);
    }

    /// <summary>Returns the boxes of the current era.</summary>
    static IEnumerable<VitalityRewardConfig> Boxes(Player player) =>
        GameTables.Get<VitalityRewardConfig>().Rows.Where(row => row.Era == Eras.Now(player.World));

    static bool IsReady(Player player, VitalityRewardConfig box) =>
        VitalityBoxes.StateOf(box.Index, player.Role.VitalityRecv, player.Role.VitalityValue, box.VitalityCount)
        == GetAwardState.ACT_AWARD_STATE_CAN;

    static void OpenBox(Session session, int index)
    {
        if (Boxes(session.Me).FirstOrDefault(box => box.Index == index) is not { } box || !IsReady(session.Me, box))
            return;
        session.Role.VitalityRecv |= 1 << index;
        Rewards.Give(session.Me, Rewards.Of(box.Reward));
        session.Reply(VitalityAnswers.Opened, index);
    }
}
