namespace Ordovan.GameLogic.UI;

/// <summary>The arena window: the player's grade, its ranking list and the rewards.</summary>
[Layout("BattleArenaPanel")]
public sealed class BattleArenaPanel : IPanel
{
    /// <summary>Raised when the list needs further rows, with the first missing rank and the number of rows.</summary>
    public const int RequestNewPageDataEvent = 10009;

    const string LeftFrame = "BottomInfo/BottomLeftFrame";
    const string RightFrame = "BottomInfo/BottomRightFrame";

    [Child(LeftFrame)]
    SceneObject mStanding = null!;

    [Child(RightFrame)]
    SceneObject mGate = null!;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("UIFrame/btnCreditShop")]
    CButton mCreditShopBtn = null!;

    [Child(LeftFrame + "/btnMyRank")]
    CButton mMyRankBtn = null!;

    [Child(LeftFrame + "/btnDesc")]
    CButton mDescBtn = null!;

    [Child(LeftFrame + "/btnRecommend")]
    CButton mRecommendBtn = null!;

    [Child(LeftFrame + "/Scroll")]
    LoopVerticalScrollRect mArenaPlayerDataScrollRect = null!;

    [Child(LeftFrame + "/None")]
    SceneObject mNone = null!;

    [Child(RightFrame + "/MaxReward")]
    CanvasRect mMaxReward = null!;

    /// <summary>The daily prize of the player's grade.</summary>
    [Child(RightFrame + "/MaxReward/AwardScroll")]
    LoopHorizontalScrollRect mMaxRewardScrollRect = null!;

    [Child(RightFrame + "/NextReward")]
    CanvasRect mNextReward = null!;

    /// <summary>The daily prize of the next grade.</summary>
    [Child(RightFrame + "/NextReward/AwardScroll")]
    LoopHorizontalScrollRect mNextRewardScrollRect = null!;

    [Child(RightFrame + "/CurReward")]
    SceneObject mCurReward = null!;

    /// <summary>The prize that the player can collect now.</summary>
    [Child(RightFrame + "/CurReward/AwardScroll")]
    LoopHorizontalScrollRect mCurRewardScrollRect = null!;

    /// <summary>
    /// The usual position of the prize for the player's own grade, below the prize of the next grade.
    /// </summary>
    Vector2 maxRewardPosition;

    ArenaStanding standing = null!;
    ArenaGate gate = null!;
    ArenaRankList ranks = null!;

    public override void OnStart()
    {
        base.OnStart();
        standing = new(mStanding);
        gate = new(mGate, showsDetails: true);
        ranks = new(mArenaPlayerDataScrollRect, mNone, (rank, count) => Raise(RequestNewPageDataEvent, rank, count));
        foreach (var list in RewardLists)
            list.SetCellClass<ActivityAwardLoopScrollItem>();
        mCloseBtn.Clicked.Add(Close);
        mCreditShopBtn.Clicked.Add(ArenaWindows.OpenShop);
        mRecommendBtn.Clicked.Add(ArenaWindows.ShowRules);
        mDescBtn.Clicked.Add(ArenaWindows.OpenGrades);
        mMyRankBtn.Clicked.Add(ranks.ScrollToOwnRow);
        maxRewardPosition = mMaxReward.AnchoredPosition;
        FreshGate(null);
    }

    LoopHorizontalScrollRect[] RewardLists => [mMaxRewardScrollRect, mNextRewardScrollRect, mCurRewardScrollRect];

    public void ClearRanks() => ranks.Clear();

    public void FreshUIData(ArenaRanking ranking)
    {
        standing.Show(ranking.Grade, ranking.Points);
        ranks.Fill(ranking.Rows);
        mMyRankBtn.Interactable = ranks.HasOwnRow;
        ArenaRewardLists.ShowRewards(mMaxRewardScrollRect, [ArenaGrade.Of(ranking.Grade)?.DailyPrize ?? ""]);
        var nextGrade = ArenaGrade.Of(ranking.Grade + 1);
        // Players of the highest grade have no next prize, so their own prize moves up into its place.
        mNextReward.Owner.SetActive(nextGrade is not null);
        mMaxReward.AnchoredPosition = nextGrade is null ? mNextReward.AnchoredPosition : maxRewardPosition;
        ArenaRewardLists.ShowRewards(mNextRewardScrollRect, [nextGrade?.DailyPrize ?? ""]);
        FreshGate(ranking);
    }

    public void FreshGate(ArenaRanking? ranking)
    {
        var canTakePrize = BattleArenaDataService.CanTakePrize(ranking);
        gate.Show(ranking);
        mCurReward.SetActive(canTakePrize);
        if (canTakePrize)
            ArenaRewardLists.ShowRewards(mCurRewardScrollRect, [ranking!.Prize.ToString()]);
    }

    public override void OnDestroy()
    {
        ranks.Destroy();
        base.OnDestroy();
    }
}
