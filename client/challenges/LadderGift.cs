namespace Ordovan.GameLogic.UI;

/// <summary>
/// The next gift of the hero challenge: one that can be collected, or else the next one to reach. It sends its requests
/// by itself.
/// </summary>
[Layout("NewGeneralChallengePanel", "UI/Gift/BtnCountItem")]
public sealed class LadderGift(SceneObject go) : ISubUI(go)
{
    [Child("PropItem")]
    SceneObject mItem = null!;

    [Child("ObtainBtn")]
    CButton mObtain = null!;

    [Child("StateTxt")]
    CText mState = null!;

    GernalRewardItemData? nextGift;

    public override void OnStart()
    {
        base.OnStart();
        Active = false;
        mObtain.Clicked.Add(() =>
        {
            mObtain.Interactable = false;
            Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD, nextGift!.AwardID, nextGift.Level);
        });
        Subscriptions.Receive<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD, rewards =>
            Show(GernalRewardItemData.ReadAll(rewards))
        );
        Subscriptions.Receive<ChallengeRewardTaken>(
            ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD,
            OnRewardCollected
        );
        Subscriptions.Follow(RolePropertyManager.GENERALREWARDSTATUS, Ask);
        Subscriptions.Request(Ask);
    }

    static void Ask() => Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);

    static void OnRewardCollected(ChallengeRewardTaken taken)
    {
        // The window with all gifts shows the reward itself.
        if (taken.IsGranted && !API.UIService.StateRunning<HeroChallengeRewardPanelService>())
            API.CommonUI.ShowAwardPanel([taken.Award.ToString()]);
        Ask();
    }

    void Show(List<GernalRewardItemData> gifts)
    {
        nextGift = gifts.Find(static gift => gift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET)
            ?? gifts.Find(static gift => gift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CANNOT);
        Active = nextGift is not null;
        if (nextGift is null)
            return;
        API.CommonUI.DynamicLoadPropItem(mItem, nextGift, static () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        var ready = nextGift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET;
        mState.text = API.Text.GetUIString("UI_HeroChallenge_03", nextGift.Level);
        mState.Owner.SetActive(!ready);
        mObtain.Owner.SetActive(ready);
        mObtain.Interactable = true;
    }
}
