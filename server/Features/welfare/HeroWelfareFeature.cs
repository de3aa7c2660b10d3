/*
 * Keeps a record per player for each row of the hero task table and pays a reward when a task is
 * complete. Entering the game or raising a counted event leads to UpdateProgress, which creates
 * missing records and recounts the open ones. A record moves from NO_GET to CAN_GET there, and to
 * GET only in GiveReward, when the client asks for the reward.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Hero tasks, in which players develop their heroes. Each reward is a pack with a random hero.</summary>
sealed class HeroWelfareFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The event that is counted for each goal. A task whose goal has no entry here keeps its
    /// progress and can't become collectable.
    /// </summary>
    static readonly Dictionary<HeroTaskGoal, GameEvent> countedEvents = new()
    {
        [HeroTaskGoal.Heroes] = GameEvent.Recruited,
        [HeroTaskGoal.HeroesFromPub] = GameEvent.WonInTavern,
        [HeroTaskGoal.Levels] = GameEvent.HeroLevel,
        [HeroTaskGoal.Stars] = GameEvent.StarGained,
        [HeroTaskGoal.SkillLevels] = GameEvent.SkillGained,
    };

    public void Register(Router router)
    {
        server.Events.Listen(
            static (player, what, _, _) =>
            {
                // Entering counts too, so that players get records for tasks they don't have yet
                // before any hero event happens.
                if (what == GameEvent.Entered || countedEvents.ContainsValue(what))
                    UpdateProgress(player);
            }
        );
        // The window reads the record that the client already has, so it needs no answer.
        router.On(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_OPEN_FORM, static (_, _) => { });
        router.On<int>(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_GET_REWARD, GiveReward);
    }

    static void UpdateProgress(Player player)
    {
        var tasks = player.Role.HeroWelfareTasks;
        foreach (var config in GameTables.Get<HeroWelfareConfig>().Rows)
        {
            var id = config.TaskID;
            var task = tasks.Find(task => task.TaskId == id) ?? tasks.Add(new() { TaskId = id });
            if (
                task.State != HeroWelfareState.HERO_WELFARE_STATE_NO_GET
                || !countedEvents.TryGetValue(config.Goal, out var what)
            )
                continue;
            // The total is capped before the cast, so a large one can't overflow. With a MaxCount
            // of 10, a total of 14 gives 10, which completes the task.
            task.Progress = (int)Math.Min(config.MaxCount, Totals.Since(player, task, new(what)));
            if (task.Progress >= config.MaxCount)
                task.State = HeroWelfareState.HERO_WELFARE_STATE_CAN_GET;
        }
    }

    static void GiveReward(Session session, int id)
    {
        if (
            session.Role.HeroWelfareTasks.Find(task => task.TaskId == id) is not { } task
            || task.State != HeroWelfareState.HERO_WELFARE_STATE_CAN_GET
            || GameTables.Get<HeroWelfareConfig>().Find("TaskID", id) is not { } config
        )
            return;
        // Closing the task first means that a repeated request fails the check above and gives
        // nothing.
        task.State = HeroWelfareState.HERO_WELFARE_STATE_GET;
        var reward = WorldTypes.IsOld(session.Role.WorldType) ? config.RewardID1 : config.RewardID2;
        Rewards.Give(session.Me, Rewards.Of(reward));
        session.Reply(HeroWelfareAnswers.SC_SUB_MSG_HEROW_GET_REWARD_SUCCE, id);
    }
}
