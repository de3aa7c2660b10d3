/*
 * Runs the gift slot of the hero challenge as a loop of query, display and collect. OnStart hides
 * the slot, subscribes to both server answers and asks for the list; each list that arrives goes
 * to ShowNextGift, which keeps its choice in nextGift. A click sends the ids of that gift, and the
 * answer leads to a new query, so the slot moves on by what the server reports.
 */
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
        // The slot stays hidden while nextGift is null, so a click finds a gift to send.
        mObtain.Clicked.Add(() =>
        {
            // Blocks further clicks until ShowNextGift enables the button again for the next list.
            mObtain.Interactable = false;
            Helper.Net.Send(
                ChallengeRewardOrders.CS_CHALLENGE_MSG_GET_REWARD,
                new TakeStageReward { Award = nextGift!.AwardID, Stage = nextGift.Level }
            );
        });
        Subscriptions.Receive<ChallengeRewards>(ChallengeRewardAnswers.SC_CHALLENGE_MSG_QUERY_REWARD, rewards =>
            ShowNextGift(GernalRewardItemData.ReadAll(rewards))
        );
        Subscriptions.Receive<ChallengeRewardTaken>(
            ChallengeRewardAnswers.SC_CHALLENGE_MSG_GET_REWARD,
            OnRewardCollected
        );
        Subscriptions.Follow(RolePropertyManager.GENERALREWARDSTATUS, RequestGifts);
        Subscriptions.Request(RequestGifts);
    }

    static void RequestGifts() => Helper.Net.Send(ChallengeRewardOrders.CS_CHALLENGE_MSG_QUERY_REWARD);

    static void OnRewardCollected(ChallengeRewardTaken collected)
    {
        // The window with all gifts shows the reward itself.
        if (collected.IsGranted && !API.UIService.StateRunning<HeroChallengeRewardPanelService>())
            API.CommonUI.ShowAwardPanel([collected.Award.ToString()]);
        // Asks again even if nothing was granted, because the button stays disabled until a new
        // list arrives.
        RequestGifts();
    }

    void ShowNextGift(List<GernalRewardItemData> gifts)
    {
        // A collectable gift wins wherever it stands: if stage 5 (CANNOT) is listed before stage 3
        // (CAN_GET), stage 3 is shown. Within one state, the first in the list wins.
        nextGift = gifts.Find(static gift => gift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET)
            ?? gifts.Find(static gift => gift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CANNOT);
        Active = nextGift is not null;
        if (nextGift is null)
            return;
        API.CommonUI.DynamicLoadPropItem(mItem, nextGift, static () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        var canCollect = nextGift.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET;
        mState.text = API.Text.GetUIString("UI_HeroChallenge_03", nextGift.Level); // "Stage {0}"
        mState.Owner.SetActive(!canCollect);
        mObtain.Owner.SetActive(canCollect);
        mObtain.Interactable = true;
    }
}
