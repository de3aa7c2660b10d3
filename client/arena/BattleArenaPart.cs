namespace Ordovan.GameLogic.UI;

/// <summary>
/// The arena's page in the activities window: the player's grade, the rewards for today's victories and the button to
/// fight.
/// </summary>
[Layout("OperationActivityPanel", "BattleArena")]
public sealed class BattleArenaPart(SceneObject go) : ISubUI(go, 0, enableFadeIn: true)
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
        (standing, gate) = (new(mStanding), new(mGate, showsDetails: false));
        mMaxRewardScrollRect.SetCellClass<ActivityAwardLoopScrollItem>();
        mNextRewardScrollRect.SetCellClass<ActivityAwardLoopScrollItem>();
        mMyRankBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaPanelService>());
        mDescBtn.Clicked.Add(ArenaTalks.OpenGrades);
        mCreditShopBtn.Clicked.Add(ArenaTalks.OpenShop);
        mRecommendBtn.Clicked.Add(ArenaTalks.ShowRules);
        mBtnReport.Clicked.Add(static () => API.UIService.Open<ArenaBattleReportPanelService>());
        Subscriptions.Listen<ArenaRankData>(EventDefine.ArenaRankDataBack, ranking =>
        {
            if (ranking.Mode == AskArenaRanking.OwnGrade)
                ShowStanding();
        });
        Subscriptions.Listen(EventDefine.ArenaBattleGetRewardBack, _ => ShowStanding());
        Subscriptions.Listen(EventDefine.ArenaBattleTimeState, _ => RequestStanding());
        foreach (
            var property in new string[]
            {
                RolePropertyManager.ArenaTodayStatus,
                RolePropertyManager.ArenaTomorrowStatus,
                RolePropertyManager.ArenaRegion,
                RolePropertyManager.ARENATODAYCHALLENGECOUNT,
            }
        )
            Subscriptions.Follow(property, RequestStanding);
        Subscriptions.Request(RequestStanding);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        API.RedPoint.MarkSeen(RedPointType.RED_TYPE_BATTLEARENA, BattleArenaRedPoint.Offer());
        mFrameRectTrans.SetActive(false);
        RequestStanding();
        API.DataService.Running<GuideDataService>()?.Visit("Arena");
    }

    /// <summary>Requests only the player's own standing, without rows of the ranking list.</summary>
    void RequestStanding()
    {
        if (Active)
            Arena?.RequestBattleArenaPanelData(AskArenaRanking.OwnGrade, 0, 0, restart: false);
    }

    void ShowStanding()
    {
        if (!Active || Arena?.GetArenaRankData() is not { } own)
            return;
        mFrameRectTrans.SetActive(true);
        standing.Show(own.ArenaGrade, own.ArenaScore);
        gate.Show(own);
        var grade = ArenaGrade.Of(own.ArenaGrade);
        ArenaPrizes.Show(mMaxRewardScrollRect, grade?.AllRewardID() ?? []);
        var next = grade?.GetNextReward(API.Role.ArenaTodayVictoryCount, out var where) is { } reward
            ? (reward, where)
            : default;
        mNextReward.SetActive(next.reward is not null);
        if (next.reward is null)
            return;
        mNextRewardTipTxt.text =
            next.where > own.ArenaGrade
                ? API.Text.GetUIString("UI_BattleArena_52")
                : API.Text.GetUIString("UI_BattleArena_51", next.reward.WinCount);
        ArenaPrizes.Show(mNextRewardScrollRect, [next.reward.RewardID]);
    }
}
