using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards for the most soldiers that a player's armies have ever had. Losing soldiers later takes no reward away.
/// </summary>
sealed class ArmyCntFeature(LocalServer server) : IFeature
{
    static IReadOnlyList<PlainRow> Stages => GameTables.Rewards("CapacityReward").Rows;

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
                            Id = stage.Int("ID"),
                            State = StateOf(session.Me, stage),
                        }),
                    ],
                }
            );
        });
        router.On(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, (session, args) => GiveReward(session, args.Int()));
    }

    /// <summary>Raises the recorded number of soldiers if the player has more than ever before.</summary>
    void CountSoldiers(Player player)
    {
        var record = player.Role.ArmyStrength;
        var soldiers = Armies.Led(player).Sum(static army => army.TotalCount);
        if (soldiers <= record)
            return;
        player.Role.ArmyStrength = soldiers;
        if (Stages.Any(stage => stage.Int("Capacity") > record && stage.Int("Capacity") <= soldiers))
            SendRedPoint(player);
    }

    /// <summary>Tells the client whether a reward is ready, which shows or hides its red point.</summary>
    void SendRedPoint(Player player) =>
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET,
                Stages.Any(stage => StateOf(player, stage) == GetAwardState.ACT_AWARD_STATE_CAN) ? 1 : 0
            );

    static GetAwardState StateOf(Player player, PlainRow stage)
    {
        if (player.Role.TakenArmyRewards.Find(row => row.Stage == stage.Int("ID")) is not null)
            return GetAwardState.ACT_AWARD_STATE_GOT;
        return player.Role.ArmyStrength >= stage.Int("Capacity")
            ? GetAwardState.ACT_AWARD_STATE_CAN
            : GetAwardState.ACT_AWARD_STATE_CANNOT;
    }

    /// <summary>
    /// Gives a reward if the player can have it now. The answer always contains its current state.
    /// </summary>
    void GiveReward(Session session, int id)
    {
        if (GameTables.Rewards("CapacityReward").Find("ID", id) is not { } stage)
            return;
        var isReady = StateOf(session.Me, stage) == GetAwardState.ACT_AWARD_STATE_CAN;
        if (isReady)
        {
            session.Role.TakenArmyRewards.Add(new() { Stage = id });
            Rewards.Give(session.Me, Rewards.Of(stage.Int("RewardID")));
        }
        session.Reply(
            SC_ARMY_REWARD.SC_ARMY_REWARD_GET,
            new CollectedReward
            {
                Id = id,
                IsGiven = isReady,
                State = StateOf(session.Me, stage),
            }
        );
        SendRedPoint(session.Me);
    }
}
