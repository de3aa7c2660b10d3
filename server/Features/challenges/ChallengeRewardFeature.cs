using Common;
using Server.World;
using static Common.GernaerRewardStatus;

namespace Server.Features;

/// <summary>Rewards for reaching certain stages of the hero challenge. Each can be taken once.</summary>
sealed class ChallengeRewardFeature : IFeature
{
    const int Done = 1;

    public void Register(Router router)
    {
        router.On(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD, (session, _) =>
        {
            ShowWaiting(session.Me);
            var rows = GameTables.Rewards("GeneralReward").Rows;
            session.Reply(
                ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD,
                [
                    rows.Count,
                    .. rows.SelectMany(row =>
                        new object[] { row.Int("RewardID"), (int)StateOf(session.Me, row), row.Int("RoundLimit") }
                    ),
                ]
            );
        });
        router.On(ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD, (session, args) =>
        {
            var reward = args.Int();
            var level = args.Int();
            var row = GameTables.Rewards("GeneralReward").Find("RoundLimit", level);
            var granted = row?.Int("RewardID") == reward && StateOf(session.Me, row) == GENERAL_REWARD_STATUS_CAN_GET;
            if (granted)
            {
                session.Role.Table("general_reward_rec").Add(("level", level));
                Rewards.Give(session.Me, Rewards.Of(reward));
                ShowWaiting(session.Me);
            }
            session.Reply(ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD, granted ? Done : 0, level, reward);
        });
    }

    /// <summary>
    /// Updates the property behind the client's red point. Must be called whenever a stage has been won.
    /// </summary>
    public static void ShowWaiting(Player player) =>
        player.Thing["GeneralRewardStatus"] = GameTables
            .Rewards("GeneralReward")
            .Rows.Any(row => StateOf(player, row) == GENERAL_REWARD_STATUS_CAN_GET)
            ? 1
            : 0;

    static GernaerRewardStatus StateOf(Player player, PlainRow row) =>
        player.Thing.Table("general_reward_rec").RowBy("level", row.Int("RoundLimit")) != null
            ? GENERAL_REWARD_STATUS_DONE
        : player.Thing.Int("GernalChallengLevel") >= row.Int("RoundLimit") ? GENERAL_REWARD_STATUS_CAN_GET
        : GENERAL_REWARD_STATUS_CANNOT;
}
