/*
 * Keeps the server's latest list of rewards and passes it to the panel. A click only sends an
 * order, and the list changes when the server's answer arrives. The list is asked for at the start
 * and again at each change of the challenge level.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>Gives the rewards for the steps of the hero challenge. The server knows which were taken.</summary>
public sealed class HeroChallengeRewardPanelService : WindowService<HeroChallengeRewardPanel>
{
    const int CS_CHALLENGE_MSG_GET_REWARD = 1, CS_CHALLENGE_MSG_QUERY_REWARD = 2;
    const int SC_CHALLENGE_MSG_GET_REWARD = 1, SC_CHALLENGE_MSG_QUERY_REWARD = 2, Succeed = 1;

    List<GernalRewardItemData> rewards = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GENERAL_REWARD, OnReciveMsg);
        Follow(RolePropertyManager.GERNALCHALLENGLEVEL, () =>
        {
            Shown?.SetLevel(API.Role.GernalChallengLevel);
            QueryAwardItem();
        });
        Request(QueryAwardItem);
    }

    protected override void OnPanel(HeroChallengeRewardPanel panel)
    {
        // The message carries the cell's two values in reverse order, the second one first.
        panel.On(GernalRewardItemCell.GETREWARD, static args => Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD, args.GetInt(1), args.GetInt(0)));
    }

    /// <summary>The answer may be faster than the layout.</summary>
    protected override void OnShown(HeroChallengeRewardPanel panel) => panel.SetReward(rewards);

    public static void QueryAwardItem() => Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);

    /// <summary>
    /// Value 2 tells the kind of answer. A collected reward also needs value 3 to report success,
    /// and more than five values, since level and award are read from 4 and 5. Other answers leave
    /// list and panel untouched.
    /// </summary>
    void OnReciveMsg(VarStore args)
    {
        if (args.GetInt(2) == SC_CHALLENGE_MSG_QUERY_REWARD) rewards = GernalRewardItemData.ReadAll(args);
        else if (args.GetInt(2) == SC_CHALLENGE_MSG_GET_REWARD && args.GetCount() > 5 && args.GetInt(3) == Succeed)
        {
            var (level, award) = (args.GetInt(4), args.GetInt(5));
            // Marks the row as done without another query. If the list lacks it, the award still
            // shows.
            rewards.Find(reward => reward.Level == level && reward.AwardID == award)?.UpdateData(level, award, GernaerRewardStatus.GENERAL_REWARD_STATUS_DONE);
            API.CommonUI.ShowAwardPanel([award.ToString()]);
        }
        else return;
        Shown?.SetReward(rewards);
    }
}
