using Common;
using Server.World;

namespace Server.Features;

/// <summary>Rewards for tasks that develop heroes. Each is a packet from which a new hero is drawn.</summary>
sealed class HeroWelfareFeature(LocalServer server) : IFeature
{
    const int NewWorld = 2;

    /// <summary>The events that the tasks count, by the kind of the task in its table.</summary>
    static readonly Dictionary<int, GameEvent> kinds = new()
    {
        [1] = GameEvent.Recruited,
        [2] = GameEvent.WonInTavern,
        [3] = GameEvent.HeroLevel,
        [4] = GameEvent.StarGained,
        [5] = GameEvent.SkillGained,
    };

    public void Register(Router router)
    {
        server.Events.Listen(
            static (player, what, _, _) =>
            {
                if (what == GameEvent.Entered || kinds.ContainsValue(what))
                    UpdateProgress(player);
            }
        );
        // The window reads the record that the client already has, so it needs no answer.
        router.On(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_OPEN_FORM, static (_, _) => { });
        router.On(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_GET_REWARD, static (session, args) =>
            GiveReward(session, args.Int())
        );
    }

    static Table<HeroWelfareTask> Tasks(Player player) => player.Role.HeroWelfareTasks;

    static void UpdateProgress(Player player)
    {
        foreach (var task in GameTables.Get<HeroWelfareConfig>().Rows)
        {
            var row = Tasks(player).Find(other => other.TaskId == task.TaskID)
                ?? Tasks(player).Add(new() { TaskId = task.TaskID });
            if (
                row.State != HeroWelfareState.HERO_WELFARE_STATE_NO_GET
                || !kinds.TryGetValue(task.TaskType, out var what)
            )
                continue;
            row.Progress = (int)Math.Min(task.MaxCount, Totals.Since(player, row, new(what)));
            if (row.Progress >= task.MaxCount)
                row.State = HeroWelfareState.HERO_WELFARE_STATE_CAN_GET;
        }
    }

    static void GiveReward(Session session, int id)
    {
        if (
            Tasks(session.Me).Find(other => other.TaskId == id) is not { } row
            || row.State != HeroWelfareState.HERO_WELFARE_STATE_CAN_GET
            || GameTables.Get<HeroWelfareConfig>().Find("TaskID", id) is not { } task
        )
            return;
        row.State = HeroWelfareState.HERO_WELFARE_STATE_GET;
        Rewards.Give(session.Me, Rewards.Of(task.Int(session.Role.WorldType < NewWorld ? "RewardID1" : "RewardID2")));
        session.Reply(HeroWelfareAnswers.SC_SUB_MSG_HEROW_GET_REWARD_SUCCE, id);
    }
}
