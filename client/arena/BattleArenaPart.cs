/*
 * Shows the player's standing from the ranking that the arena's data service stores, and keeps no
 * copy of it. Opening the page hides its content and sends a request; the service stores the
 * answer and raises an event, on which the page reads the stored ranking and draws itself. Changes
 * of the opening hours or of the role's arena properties start the same round trip. The ranking
 * window shares the stored entry, so an answer to its requests redraws this page too.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The arena's page in the activities window: the player's grade, the rewards for today's victories and the button to
/// fight.
/// </summary>
[Layout("OperationActivityPanel", "BattleArena")]
public sealed class BattleArenaPart(SceneObject go) : ISubUI(go, deep: 0, enableFadeIn: true)
{
    [Child("Frame")]
    SceneObject mFrameRectTrans = null!;

    [Child("Frame/TopFrame")]
    SceneObject mStanding = null!;

    [Child("Frame/MiddleFrame")]
    SceneObject mGate = null!;

    [Child("Frame/BottomBtns/btnMyRank")]
    CButton mMyRankBtn = null!;

    [Child("Frame/BottomBtns/btnDesc")]
    CButton mDescBtn = null!;

    [Child("Frame/BottomBtns/btnCreditShop")]
    CButton mCreditShopBtn = null!;

    [Child("Frame/BottomBtns/btnRecommend")]
    CButton mRecommendBtn = null!;

    [Child("Frame/BottomBtns/btnReport")]
    CButton mBtnReport = null!;

    /// <summary>The rewards for victories in the player's grade.</summary>
    [Child("Frame/MiddleFrame/MaxReward/AwardScroll")]
    LoopHorizontalScrollRect mMaxRewardScrollRect = null!;

    [Child("Frame/MiddleFrame/NextReward")]
    SceneObject mNextReward = null!;

    [Child("Frame/MiddleFrame/NextReward/Title")]
    CText mNextRewardTipTxt = null!;

    [Child("Frame/MiddleFrame/NextReward/AwardScroll")]
    LoopHorizontalScrollRect mNextRewardScrollRect = null!;

    ArenaStanding standing = null!;
    ArenaGate gate = null!;

    static BattleArenaDataService? Arena => API.DataService.Running<BattleArenaDataService>();

    public override void OnStart()
    {
        base.OnStart();
        standing = new(mStanding);
        gate = new(mGate, showsDetails: false);
        mMaxRewardScrollRect.SetCellClass<ActivityAwardLoopScrollItem>();
        mNextRewardScrollRect.SetCellClass<ActivityAwardLoopScrollItem>();
        mMyRankBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaPanelService>());
        mDescBtn.Clicked.Add(ArenaWindows.OpenGrades);
        mCreditShopBtn.Clicked.Add(ArenaWindows.OpenShop);
        mRecommendBtn.Clicked.Add(ArenaWindows.ShowRules);
        mBtnReport.Clicked.Add(static () => API.UIService.Open<ArenaBattleReportPanelService>());
        Subscriptions.Listen<ArenaRanking>(EventDefine.ArenaRankDataBack, ranking =>
        {
            // Answers about other grades arrive through the same event but don't change what is
            // shown here.
            if (ranking.IsOwnGrade)
                ShowStanding();
        });
        // The service has already set the stored prize to 0 when it raises this event, so drawing
        // again is enough and no request is needed.
        Subscriptions.Listen(EventDefine.ArenaBattleGetRewardBack, _ => ShowStanding());
        Subscriptions.Listen(EventDefine.ArenaBattleTimeState, _ => RequestStanding());
        Subscriptions.FollowAll(RequestStanding, BattleArenaDataService.StandingProperties);
        Subscriptions.Request(RequestStanding);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        API.RedPoint.MarkSeen(RedPointType.RED_TYPE_BATTLEARENA, BattleArenaRedPoint.Offer());
        // The content stays hidden until ShowStanding has a ranking to draw, so an earlier visit's
        // values don't appear meanwhile.
        mFrameRectTrans.SetActive(false);
        RequestStanding();
        API.DataService.Running<GuideDataService>()?.Visit("Arena");
    }

    /// <summary>
    /// Asks for the standing with zero rows. The service merges answers by rank, so rows that the
    /// ranking window has loaded are kept.
    /// </summary>
    void RequestStanding()
    {
        if (Active)
            Arena?.RequestStanding();
    }

    void ShowStanding()
    {
        // Events can arrive while the page is inactive or before the first answer is stored.
        if (!Active || Arena?.OwnRanking is not { } ranking)
            return;
        mFrameRectTrans.SetActive(true);
        standing.Show(ranking.Grade, ranking.Points);
        gate.Show(ranking);
        var grade = ArenaGrade.Of(ranking.Grade);
        ArenaRewardLists.ShowRewards(mMaxRewardScrollRect, grade?.VictoryRewards ?? []);
        // Needs a value up front, because the call below is skipped when the grade has no entry
        // and then assigns nothing.
        var gradeOfNextReward = ranking.Grade;
        var nextReward = grade?.GetNextReward(API.Role.ArenaTodayVictoryCount, out gradeOfNextReward);
        mNextReward.SetActive(nextReward is not null);
        if (nextReward is null)
            return;
        // For a player in grade 3, a reward found in grade 4 is announced as the next grade's,
        // while one in grade 3 with a WinCount of 5 is announced as victory 5 of the day.
        mNextRewardTipTxt.text =
            gradeOfNextReward > ranking.Grade
                ? API.Text.GetUIString("UI_BattleArena_52") // "In the next grade"
                : API.Text.GetUIString("UI_BattleArena_51", nextReward.WinCount); // "Victory {0} of the day"
        ArenaRewardLists.ShowRewards(mNextRewardScrollRect, [nextReward.RewardID]);
    }
}
