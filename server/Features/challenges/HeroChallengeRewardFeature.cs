/*
 * Answers the client's query for the stage rewards of the hero challenge and pays out the one it
 * asks for. StateOf derives each status from GernalChallengLevel and TakenStageRewards, and the
 * list, the grant and the red point all rely on it. HeroChallengeFeature calls ShowWaiting after a
 * win, once it has stored the new level, because the flag is computed from that level.
 */
using Common;
using Server.World;
using static Common.GernaerRewardStatus;

namespace Server.Features;

/// <summary>Rewards for reaching certain stages of the hero challenge. Each can be taken once.</summary>
sealed class HeroChallengeRewardFeature : IFeature
{
    public void Register(Router router)
    {
        router.On(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD, static (session, _) => SendRewards(session));
        router.On<TakeStageReward>(ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD, OnTake);
    }

    /// <summary>The rewards. "RoundLimit" is the stage that the player must have won.</summary>
    static PlainTable StageRewards => GameTables.Rewards("GeneralReward");

    static void SendRewards(Session session)
    {
        // Recomputes the red point as well, so that it agrees with the statuses sent below.
        ShowWaiting(session.Me);
        session.Reply(
            ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD,
            new ChallengeRewards
            {
                Rewards =
                [
                    .. StageRewards.Rows.Select(reward => new ChallengeReward
                    {
                        Award = reward.Int("RewardID"),
                        Status = StateOf(session.Me, reward),
                        Stage = reward.Int("RoundLimit"),
                    }),
                ],
            }
        );
    }

    static void OnTake(Session session, TakeStageReward order)
    {
        var (award, stage) = (order.Award, order.Stage);
        // The row is looked up by stage alone; the award the client sent is only compared with it.
        var reward = StageRewards.Find("RoundLimit", stage);
        var isGranted =
            reward?.Int("RewardID") == award && StateOf(session.Me, reward) == GENERAL_REWARD_STATUS_CAN_GET;
        // Refused requests skip this block but still get the reply below, with IsGranted false and
        // their own stage and award repeated.
        if (isGranted)
        {
            // This entry is what makes a second request for the stage fail, and it must exist
            // before ShowWaiting looks for rewards still waiting.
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
    }

    /// <summary>
    /// Updates the property behind the client's red point. Must be called whenever a stage has been won.
    /// </summary>
    public static void ShowWaiting(Player player) =>
        player.Role.GeneralRewardStatus = StageRewards.Rows.Any(reward =>
            StateOf(player, reward) == GENERAL_REWARD_STATUS_CAN_GET
        );

    /// <summary>
    /// The order of the checks matters, since a taken stage has normally been reached as well. For
    /// a RoundLimit of 20, level 19 gives CANNOT and level 20 gives CAN_GET, until an entry with
    /// Level 20 turns it into DONE.
    /// </summary>
    static GernaerRewardStatus StateOf(Player player, PlainRow reward)
    {
        var stage = reward.Int("RoundLimit");
        if (player.Role.TakenStageRewards.Exists(taken => taken.Level == stage))
            return GENERAL_REWARD_STATUS_DONE;
        return player.Role.GernalChallengLevel >= stage ? GENERAL_REWARD_STATUS_CAN_GET : GENERAL_REWARD_STATUS_CANNOT;
    }
}
