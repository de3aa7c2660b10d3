namespace Ordovan.GameLogic.UI;

/// <summary>The arena window: the player's grade, its ranking list and the rewards.</summary>
[Layout("BattleArenaPanel")]
public sealed class BattleArenaPanel : IPanel
{
    /// <summary>Raised when the list needs further rows, with the first missing rank and the number of rows.</summary>
    public const int RequestNewPageDataEvent = 10009;

    const string Left = "BottomInfo/BottomLeftFrame";
    const string Right = "BottomInfo/BottomRightFrame";

    [Child(Left)]
    SceneObject mStanding = null!;

    [Child(Right)]
    SceneObject mGate = null!;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("UIFrame/btnCreditShop")]
    CButton mCreditShopBtn = null!;

    [Child(Left + "/btnMyRank")]
    CButton mMyRankBtn = null!;

    [Child(Left + "/btnDesc")]
    CButton mDescBtn = null!;

    [Child(Left + "/btnRecommend")]
    CButton mRecommendBtn = null!;

    [Child(Left + "/Scroll")]
    LoopVerticalScrollRect mArenaPlayerDataScrollRect = null!;

    [Child(Left + "/None")]
    SceneObject mNone = null!;

    [Child(Right + "/MaxReward")]
    CanvasRect mMaxReward = null!;

    [Child(Right + "/MaxReward/AwardScroll")]
    LoopHorizontalScrollRect mMaxRewardScrollRect = null!;

    [Child(Right + "/NextReward")]
    CanvasRect mNextReward = null!;

    [Child(Right + "/NextReward/AwardScroll")]
    LoopHorizontalScrollRect mNextRewardScrollRect = null!;

    [Child(Right + "/CurReward")]
    SceneObject mCurReward = null!;

    [Child(Right + "/CurReward/AwardScroll")]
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
        (standing, gate) = (new(mStanding), new(mGate, showsDetails: true));
        ranks = new(mArenaPlayerDataScrollRect, mNone, (rank, count) => Raise(RequestNewPageDataEvent, rank, count));
        foreach (var list in RewardLists)
            list.SetCellClass<ActivityAwardLoopScrollItem>();
        mCloseBtn.Clicked.Add(Close);
        mCreditShopBtn.Clicked.Add(ArenaTalks.OpenShop);
        mRecommendBtn.Clicked.Add(ArenaTalks.ShowRules);
        mDescBtn.Clicked.Add(ArenaTalks.OpenGrades);
        mMyRankBtn.Clicked.Add(ranks.ShowOwn);
        maxRewardPosition = mMaxReward.AnchoredPosition;
        FreshGate(null);
    }

    LoopHorizontalScrollRect[] RewardLists => [mMaxRewardScrollRect, mNextRewardScrollRect, mCurRewardScrollRect];

    public void ClearRanks() => ranks.Clear();

    public void FreshUIData(ArenaRankData own)
    {
        standing.Show(own.ArenaGrade, own.ArenaScore);
        ranks.Fill(own.PlayerData);
        mMyRankBtn.Interactable = ranks.HasOwn;
        ArenaPrizes.Show(mMaxRewardScrollRect, [ArenaGrade.Of(own.ArenaGrade)?.MaxRewardID() ?? ""]);
        var next = ArenaGrade.Of(own.ArenaGrade + 1);
        // Players of the highest grade have no next prize, so their own prize moves up into its place.
        mNextReward.Owner.SetActive(next is not null);
        mMaxReward.AnchoredPosition = next is null ? mNextReward.AnchoredPosition : maxRewardPosition;
        ArenaPrizes.Show(mNextRewardScrollRect, [next?.MaxRewardID() ?? ""]);
        FreshGate(own);
    }

    public void FreshGate(ArenaRankData? own)
    {
        var hasPrize = own?.Breceived == true;
        gate.Show(own);
        mCurReward.SetActive(hasPrize && BattleArenaDataService.Offer != ArenaOffer.Settles);
        if (hasPrize)
            ArenaPrizes.Show(mCurRewardScrollRect, [own!.RewardID.ToString()]);
    }

    public override void OnDestroy()
    {
        ranks.Destroy();
        base.OnDestroy();
    }
}

/// <summary>The shop's dialogue, the rules and the list of grades, which the arena's buttons open.</summary>
static class ArenaTalks
{
    const int ShopDialogue = 20001;

    public static void OpenShop() =>
        API.UIService.Open<CDialogPanelService>(
            VarStores.Of(new CDialogDataFromOuter(ShopDialogue, "UI_ShopAthletics_Title", null, null))
        );

    public static void ShowRules() =>
        API.UIService.Open<CommonTpsPanelService>(
            new MessageRequest(API.Text.GetUIString("BattleArenaPanel017"), Title: "BattleArenaPanel016")
        );

    public static void OpenGrades() =>
        API.UIService.Open<BattleArenaStagePanelService>(VarStores.Of(API.Role.ArenaGrade));
}
