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
    static void CountSoldiers(Player player)
    {
        var soldiers = Armies.Led(player).Sum(static army => army.TotalCount);
        if (soldiers > player.Role.ArmyStrength)
            player.Role.ArmyStrength = soldiers;
    }

    /// <summary>Returns how many rewards the player can collect.</summary>
    public static int CountReady(Player player) =>
        Stages.Count(stage => StateOf(player, stage) == GetAwardState.ACT_AWARD_STATE_CAN);

    static GetAwardState StateOf(Player player, Stage stage) =>
        RewardStates.Of(
            isCollected: player.Role.TakenArmyRewards.Exists(reward => reward.Stage == stage.Id),
            isEarned: player.Role.ArmyStrength >= stage.Soldiers
        );

    static void GiveReward(Session session, int id)
    {
        if (Stages.FirstOrDefault(stage => stage.Id == id) is { } stage)
            session.Reply(
                SC_ARMY_REWARD.SC_ARMY_REWARD_GET,
                Rewards.Collect(session.Me, id, stage.Reward, StateOf(session.Me, stage), () =>
                    session.Role.TakenArmyRewards.Add(new() { Stage = id })
                )
            );
    }
}
