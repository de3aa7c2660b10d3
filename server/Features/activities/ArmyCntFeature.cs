using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards for the most soldiers that a player's armies have ever had. Losing soldiers later takes no reward away.
/// </summary>
sealed class ArmyCntFeature(LocalServer server) : IFeature
{
    /// <summary>A reward, and the number of soldiers that the player needs for it.</summary>
    /// <param name="Reward">A row of the table "Reward".</param>
    sealed record Stage(int Id, int Soldiers, int Reward);

    static IEnumerable<Stage> Stages =>
        GameTables
            .Rewards("CapacityReward")
            .Rows.Select(static row => new Stage(row.Int("ID"), row.Int("Capacity"), row.Int("RewardID")));

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => SendRedPoint(player));
        router.EverySecond(_ =>
        {
            foreach (var player in server.Sessions.Keys)
                CountSoldiers(player);
        });
        router.On(CS_ARMY_REWARD.CS_ARMY_REWARD_LIST, (session, _) =>
        {
            CountSoldiers(session.Me);
            session.Reply(
                SC_ARMY_REWARD.SC_ARMY_REWARD_LIST,
                new ArmyRewards
                {
                    Soldiers = session.Role.ArmyStrength,
                    Rewards =
                    [
                        .. Stages.Select(stage => new ListedReward
                        {
                            Id = stage.Id,
                            State = StateOf(session.Me, stage),
                        }),
                    ],
                }
            );
        });
        router.On<int>(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, GiveReward);
    }

    /// <summary>Raises the recorded number of soldiers if the player's armies have more than ever before.</summary>
    void CountSoldiers(Player player)
    {
        var record = player.Role.ArmyStrength;
        var soldiers = Armies.Led(player).Sum(static army => army.TotalCount);
        if (soldiers <= record)
            return;
        player.Role.ArmyStrength = soldiers;
        if (Stages.Any(stage => stage.Soldiers > record && stage.Soldiers <= soldiers))
            SendRedPoint(player);
    }

    /// <summary>Tells the client whether a reward is ready, which shows or hides its red point.</summary>
    void SendRedPoint(Player player) =>
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET,
                new RedPointState
                {
                    IsOn = Stages.Any(stage => StateOf(player, stage) == GetAwardState.ACT_AWARD_STATE_CAN),
                }
            );

    static GetAwardState StateOf(Player player, Stage stage) =>
        RewardStates.Of(
            isCollected: player.Role.TakenArmyRewards.Exists(reward => reward.Stage == stage.Id),
            isEarned: player.Role.ArmyStrength >= stage.Soldiers
        );

    void GiveReward(Session session, int id)
    {
        if (Stages.FirstOrDefault(stage => stage.Id == id) is not { } stage)
            return;
        session.Reply(
            SC_ARMY_REWARD.SC_ARMY_REWARD_GET,
            Rewards.Collect(
                session.Me,
                id,
                stage.Reward,
                () => StateOf(session.Me, stage),
                () => session.Role.TakenArmyRewards.Add(new() { Stage = id })
            )
        );
        SendRedPoint(session.Me);
    }
}
