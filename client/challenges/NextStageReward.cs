/*
 * Keeps one reward slot in step with the server. Its requests go through the static methods of
 * HeroChallengeRewardPanelService, while the answers come back through its own subscriptions. A
 * list of rewards ends in ShowNextReward, which stores the choice in nextReward for the button;
 * the answer to a collection triggers the next query, which closes the circle.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The next reward for a stage of the hero challenge: one that can be collected, or else the next one to reach. It
/// sends its requests by itself.
/// </summary>
[Layout("NewGeneralChallengePanel", "UI/Gift/BtnCountItem")]
public sealed class NextStageReward(SceneObject go) : ISubUI(go)
{
    [Child("PropItem")]
    SceneObject mItem = null!;

    [Child("ObtainBtn")]
    CButton mObtain = null!;

    [Child("StateTxt")]
    CText mState = null!;

    /// <summary>
    /// Null until the first list arrives, and again when a list has nothing to collect or reach.
    /// The slot is hidden then, so the button handler can rely on a value.
    /// </summary>
    GernalRewardItemData? nextReward;

    public override void OnStart()
    {
        base.OnStart();
        Active = false;
        mObtain.Clicked.Add(() =>
        {
            // Prevents a second request for the same reward while the first is under way.
            mObtain.Interactable = false;
            HeroChallengeRewardPanelService.TakeReward(nextReward!.Level, nextReward.AwardID);
        });
        Subscriptions.Receive<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD, rewards =>
            ShowNextReward(GernalRewardItemData.ReadAll(rewards))
        );
        Subscriptions.Receive<ChallengeRewardTaken>(
            ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD,
            OnRewardCollected
        );
        // A change of the reward status asks for the list again, so a reward that becomes
        // collectable appears without a click.
        Subscriptions.Follow(RolePropertyManager.GENERALREWARDSTATUS, HeroChallengeRewardPanelService.QueryAwardItem);
        Subscriptions.Request(HeroChallengeRewardPanelService.QueryAwardItem);
    }

    static void OnRewardCollected(ChallengeRewardTaken collected)
    {
        // The window with all rewards shows the reward itself.
        if (collected.IsGranted && !API.UIService.StateRunning<HeroChallengeRewardPanelService>())
            API.CommonUI.ShowAwardPanel([collected.Award.ToString()]);
        // Needed after a refusal too: only ShowNextReward makes the button clickable again, and it
        // runs when a list arrives.
        HeroChallengeRewardPanelService.QueryAwardItem();
    }

    void ShowNextReward(List<GernalRewardItemData> rewards)
    {
        // Rewards in any other state match neither search, so they are passed over. If no others
        // are left, the result is null and the slot disappears.
        nextReward = rewards.Find(static reward => reward.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET)
            ?? rewards.Find(static reward => reward.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CANNOT);
        Active = nextReward is not null;
        if (nextReward is null)
            return;
        API.CommonUI.DynamicLoadPropItem(mItem, nextReward, static () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        var canCollect = nextReward.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET;
        mState.text = API.Text.GetUIString("UI_HeroChallenge_03", nextReward.Level); // "Stage {0}"
        // The stage text and the button exclude each other: the text shows which stage to reach,
        // the button that it has been reached.
        mState.Owner.SetActive(!canCollect);
        mObtain.Owner.SetActive(canCollect);
        mObtain.Interactable = true;
    }
}
