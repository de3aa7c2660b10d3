/*
 * Adds the hero challenge's reward, ranking and replay switch to the window. Fill calls
 * ShowHeroChallenge for that kind only, and the first such call attaches the handlers through
 * StartHeroChallenge. OnDestroy ends what that call began.
 */
namespace Ordovan.GameLogic.UI;

// The hero challenge, which players see in NewGeneralChallengePanel instead.
public sealed partial class ChallengePanel
{
    public const int ClickReward = 10005;
    public const int ClickRank = 10006;

    [Child("BtnCountRwd")]
    CButton mStageRewards = null!;

    [Child("BtnCountRwd/Effect")]
    SceneObject mRewardWaits = null!;

    [Child("BtnCountItem")]
    SceneObject mCountItem = null!;

    [Child("BtnRank")]
    CButton mRank = null!;

    [Child("Troggle")]
    CToggle mSkipReplays = null!;

    readonly Subscriptions heroSubscriptions = new();
    NextStageReward? mNextStageReward;

    partial void ShowHeroChallenge(ChallengeStage stage)
    {
        // The field also marks that the handlers are attached; without this check, each Fill would
        // add them again.
        if (mNextStageReward is null)
            StartHeroChallenge();
        // Fill has just written the tries here, so clearing them has to come after.
        mTries.text = "";
        mSkip.Owner.SetActive(false);
        mStageRewards.Owner.SetActive(true);
        mRank.Owner.SetActive(true);
        mSkipReplays.Owner.SetActive(stage.Stage >= ChallengeDataService.SkipLevel);
    }

    void StartHeroChallenge()
    {
        mNextStageReward = new(mCountItem);
        this.On(ClickReward, static () => API.UIService.Open<HeroChallengeRewardPanelService>());
        this.On(ClickRank, static () => API.UIService.Open<ChallengeRankPanelService>());
        mStageRewards.Clicked.Add(() => Raise(ClickReward));
        mRank.Clicked.Add(() => Raise(ClickRank));
        // Set before the listener is added, so that showing the saved choice doesn't store it
        // again.
        mSkipReplays.Set(ChallengeDataService.IsSkipOn);
        mSkipReplays.onValueChanged.Add(static toggle => ChallengeDataService.IsSkipOn = toggle.isOn);
        heroSubscriptions.Follow(
            RolePropertyManager.GENERALREWARDSTATUS,
            () => mRewardWaits.SetActive(API.Role.GeneralRewardStatus),
            now: true
        );
    }

    public override void OnDestroy()
    {
        heroSubscriptions.End();
        // Still null if the window never showed the hero challenge.
        mNextStageReward?.OnDestroy();
        base.OnDestroy();
    }
}
