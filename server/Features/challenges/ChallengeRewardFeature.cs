/*
 * Lists the stage rewards of the hero challenge and grants them on request. A reward's status
 * isn't stored but worked out by StateOf from the player's highest won stage and the stages
 * already taken, so the list, the grant and the red point follow the same rule. Whatever changes
 * either of those two has to call ShowWaiting afterwards, because the red point is a stored
 * result.
 */
using Common;
using Server.World;
using static Common.GernaerRewardStatus;

namespace Server.Features;

/// <summary>Rewards for reaching certain stages of the hero challenge. Each can be taken once.</summary>
sealed class ChallengeRewardFeature : IFeature
{
    public void Register(Router router)
    {
        router.On(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD, (session, _) =>
        {
            ShowWaiting(session.Me);
            session.Reply(
                ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD,
                new ChallengeRewards
                {
                    Rewards =
                    [
                        .. GameTables
                            .Rewards("GeneralReward")
                            .Rows.Select(row => new ChallengeReward
                            {
                                Award = row.Int("RewardID"),
                                Status = StateOf(session.Me, row),
                                Stage = row.Int("RoundLimit"),
                            }),
                    ],
                }
            );
        });
        router.On(ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD, (session, args) =>
        {
            // The two reads take successive arguments, award first and then stage, so their order
            // must match the message.
            var award = args.Int();
            var stage = args.Int();
            var row = GameTables.Rewards("GeneralReward").Find("RoundLimit", stage);
            // For an unknown stage the left side compares null with a number and is false, so
            // StateOf never receives a missing row. The award must match too, since the client
            // names both.
            var isGranted = row?.Int("RewardID") == award && StateOf(session.Me, row) == GENERAL_REWARD_STATUS_CAN_GET;
            if (isGranted)
            {
                // Recorded before ShowWaiting runs, which would otherwise still count this stage
                // as waiting and leave the red point on.
                session.Role.TakenStageRewards.Add(new() { Level = stage });
                Rewards.Give(session.Me, Rewards.Of(award));
                ShowWaiting(session.Me);
            }
            session.Reply(
                ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD,
                new ChallengeRewardTaken
                {
                    IsGranted = isGranted,
                    Stage = stage,
                    Award = award,
                }
            );
        });
    }

    /// <summary>
    /// Updates the property behind the client's red point. Must be called whenever a stage has been won.
    /// </summary>
    public static void ShowWaiting(Player player) =>
        player.Role.GeneralRewardStatus = GameTables
            .Rewards("GeneralReward")
            .Rows.Any(row => StateOf(player, row) == GENERAL_REWARD_STATUS_CAN_GET)
            ? 1
            : 0;

    /// <summary>
    /// Taken stages are checked first, because a taken stage also meets the level condition. With a
    /// RoundLimit of 10, level 9 gives CANNOT, level 12 gives CAN_GET, and level 12 with stage 10
    /// taken gives DONE.
    /// </summary>
    static GernaerRewardStatus StateOf(Player player, PlainRow row) =>
        player.Role.TakenStageRewards.Find(other => other.Level == row.Int("RoundLimit")) != null
            ? GENERAL_REWARD_STATUS_DONE
        : player.Role.GernalChallengLevel >= row.Int("RoundLimit") ? GENERAL_REWARD_STATUS_CAN_GET
        : GENERAL_REWARD_STATUS_CANNOT;
}
