namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the rewards for the hero challenge. The server keeps which of them were collected.
/// </summary>
public sealed class HeroChallengeRewardPanelService : WindowService<HeroChallengeRewardPanel>
{
    List<GernalRewardItemData> rewards = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD, answer =>
        {
            rewards = GernalRewardItemData.ReadAll(answer);
            Shown?.SetReward(rewards);
        });
        Receive<ChallengeRewardTaken>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD, OnReciveMsg);
        Follow(RolePropertyManager.GERNALCHALLENGLEVEL, () =>
        {
            Shown?.SetLevel(API.Role.GernalChallengLevel);
            QueryAwardItem();
        });
        Request(QueryAwardItem);
    }

    protected override void OnPanel(HeroChallengeRewardPanel panel) =>
        panel.On<int, int>(GernalRewardItemCell.GETREWARD, TakeReward);

    /// <summary>
    /// Fills the panel when it is shown, because the server's answer can arrive before the layout has loaded.
    /// </summary>
    protected override void OnShown(HeroChallengeRewardPanel panel) => panel.SetReward(rewards);

    /// <summary>Asks the server for the state of all rewards.</summary>
    public static void QueryAwardItem() => Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);

    /// <summary>Asks the server for the reward of a stage that the player has won.</summary>
    public static void TakeReward(int stage, int award) =>
        Helper.Net.Send(
            ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD,
            new TakeStageReward { Award = award, Stage = stage }
        );

    /// <summary>Shows a reward that the player has just collected, and marks it as collected.</summary>
    void OnReciveMsg(ChallengeRewardTaken taken)
    {
        if (!taken.IsGranted)
            return;
        var level = taken.Stage;
        var award = taken.Award;
        rewards
            .Find(reward => reward.Level == level && reward.AwardID == award)
            ?.UpdateData(level, award, GernaerRewardStatus.GENERAL_REWARD_STATUS_DONE);
        API.CommonUI.ShowAwardPanel([award.ToString()]);
        Shown?.SetReward(rewards);
    }
}
