namespace Ordovan.GameLogic.UI;

/// <summary>
/// The formation challenge: today's camps on a landscape that scrolls sideways, and the rewards below it.
/// </summary>
[Layout("NewFormationChallengePanel")]
public sealed class NewFormationChallengePanel : IPanel
{
    /// <summary>Raised when the player attacks the next camp.</summary>
    public const int Attack = 10001;

    /// <summary>Raised by a page of the landscape when the player clicks it.</summary>
    public const int ClickFormationScrollBG = 20001;

    [Child("UI/TopInfo")]
    TweenRectTransPosition mTop = null!;

    [Child("UI/TopInfo/btnClose")]
    CButton mClose = null!;

    [Child("UI/TopInfo/Process/CText")]
    CText mLevel = null!;

    [Child("UI/BottomInfo")]
    TweenRectTransPosition mBottom = null!;

    [Child("UI/BottomInfo/LeftInfo/ArmyCount/CText")]
    CText mArmies = null!;

    [Child("UI/BottomInfo/LeftInfo/ChallengeCount/CText")]
    CText mTries = null!;

    [Child("UI/BottomInfo/LeftInfo/Des")]
    CButton mHelp = null!;

    [Child("UI/BottomInfo/RightInfo/ReportButton")]
    CButton mReports = null!;

    [Child("UI/BottomInfo/imgRewardBg/CText")]
    CText mRewardTip = null!;

    [Child("UI/BottomInfo/RewardScroll")]
    LoopHorizontalScrollRect mRewards = null!;

    [Child("UI/BottomInfo/CountRwd")]
    SceneObject mClearance = null!;

    [Child("UI/BottomInfo/CountRwd/PropItem{0}", From = 1, To = 3)]
    PropItemBase[] mClearanceItems = null!;

    [Child("UI/BottomInfo/Attack")]
    CButton mAttack = null!;

    [Child("UI/BottomInfo/Attack/Text")]
    CText mAttackText = null!;

    [Child("UI/BGScroll")]
    LoopHorizontalScrollRect mLand = null!;

    /// <summary>The defeated camps that the player has already seen, and the challenge that they belong to.</summary>
    static (int ArmyType, int Difficult, HashSet<int> Beaten) seenDefeats = (0, 0, []);

    public static void MarkDefeatSeen(int camp) => seenDefeats.Beaten.Add(camp);

    int mPrevSelectedBGIndex = -1;

    /// <summary>Whether at least one camp is still undefeated.</summary>
    bool hasEnemies;

    public override void OnStart()
    {
        base.OnStart();
        mTop.Enabled = false;
        mBottom.Enabled = false;
        mClose.Clicked.Add(Close);
        mAttack.Clicked.Add(() => Raise(Attack));
        mHelp.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_TipsOfNewChallenge")));
        mReports.Clicked.Add(static () =>
            API.UIService.Open<BattleReportPanelService>(
                new BattleReportPanelService.Arguments(ReportFrom.FormationChallenge)
            )
        );
        mRewards.SetCellClass<ChallAwardItem>();
        mLand.SetCellClass<FormationBGItemCell>();
        mLand.On(ClickFormationScrollBG, () =>
        {
            if (hasEnemies)
                API.UIService.Open<NewChallengePanelService>();
        });
        // Wait for the next frame, because the window doesn't have its new size yet.
        Subscriptions.Listen(EventDefine.ScreenSize_Change, _ => API.NextFrame.Next(ScrollToSelectedPage));
    }

    public void ShowByRecordData(NewFormationChallengeData today, List<NewFormationChallengeGuardData> guards)
    {
        hasEnemies = today.ArmyCount > 0;
        mLevel.text = Wording.Level(API.Text.GetUIString("UI_NewFormationArmyType" + today.ArmyType), today.Difficult);
        mArmies.text = API.Text.GetUIString("UI_TroopsOfEnemy", today.ArmyCount, today.TotalArmyCount);
        mTries.text = API.Text.GetUIString(
            "UIChallenge004", // "Tries {0} / {1}"
            today.TriesLeft,
            today.TotalChallengeCount
        );
        ChallengePanel.ShowAttack(mAttack, mAttackText, ChallengeDataService.GetObstacle(today));
        mClearance.SetActive(!today.AreAllBeaten);
        ShowClearance(today, mClearanceItems);
        mRewards.Fill(RewardItems.CellsOf(ShowNextReward(today, mRewardTip)));
        ShowGuardItem(today, guards);
    }

    /// <summary>Shows how many armies must be beaten for the next reward, and returns the reward.</summary>
    public static IEnumerable<string> ShowNextReward(NewFormationChallengeData today, CText tip)
    {
        var beaten = today.TotalArmyCount - today.ArmyCount;
        if (
            today.ArmyCount > 0
            && Tables.Get<DFormationChallengeRewardSer>() is { } table
            && table.GetConqueArmyInfo(today.Difficult, beaten + 1) is { } bracket
        )
        {
            tip.text = API.Text.GetUIString(
                "UI_DefeatTheEnemyToGetRewards",
                table.GetMinConditionNum(today.Difficult, beaten + 1),
                bracket.ConditionNum,
                beaten
            );
            return bracket.RewardID.Take(1);
        }
        tip.text = API.Text.GetUIString("UIRankCha13"); // "No further reward"
        return [];
    }

    /// <summary>Shows the reward for beating all armies.</summary>
    public static void ShowClearance(NewFormationChallengeData today, PropItemBase[] slots)
    {
        var table = Tables.Get<DFormationChallengeRewardSer>();
        var reward = table
            ?.GetClearanceReward(today.Difficult)
            ?.RewardID.ElementAtOrDefault((int)ChallengeRules.SoldiersOf(today.ArmyType));
        var items = RewardItems.CellsOf(reward);
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].Owner.SetActive(i < items.Count);
            if (i >= items.Count)
                continue;
            slots[i].Init();
            slots[i].SetData(items[i]);
        }
    }

    /// <summary>Fills the pages of the landscape with their camps.</summary>
    void ShowGuardItem(NewFormationChallengeData today, List<NewFormationChallengeGuardData> guards)
    {
        if (Tables.Get<DNewFormationChallengeCampLayoutSer>()?.GetInfos(guards.Count) is not { Count: > 0 } places)
            return;
        var firstPage = (int)places[0].CampPos.X;
        var pages = new List<FormatioBGCellData>();
        UpdateSeenDefeats(today, guards);
        var newDefeats = 0;
        for (var i = 0; i < Math.Min(guards.Count, places.Count); i++)
        {
            var page = (int)places[i].CampPos.X - firstPage;
            while (pages.Count <= page)
                pages.Add(new(pages.Count, []));
            var isFighting =
                today.ChallengeState != ChallengeState.CHALLENGE_NONE && i == today.TotalArmyCount - today.ArmyCount;
            pages[page]
                .guardCellDataList.Add(
                    new(
                        guards[i],
                        today,
                        new(places[i].CampPos.X - firstPage - page, places[i].CampPos.Y),
                        i,
                        isFighting,
                        guards[i].IsDefeated && !seenDefeats.Beaten.Contains(i) ? newDefeats++ : -1
                    )
                );
        }
        mLand.SetObjectsToFill(pages);
        // Scroll to the next camp to beat, or to the last page if all are defeated.
        var nextPage = pages.FindIndex(static page =>
            page.guardCellDataList.Exists(static camp => !camp.guardData.IsDefeated)
        );
        var selectedPage = nextPage >= 0 ? nextPage : pages.Count - 1;
        if (selectedPage == mPrevSelectedBGIndex)
            mLand.RefreshCells();
        else
            mLand.GoTo(selectedPage);
        mPrevSelectedBGIndex = selectedPage;
    }

    /// <summary>Starts a new list of seen defeats if the player now has another challenge.</summary>
    static void UpdateSeenDefeats(NewFormationChallengeData today, List<NewFormationChallengeGuardData> guards)
    {
        var isSameChallenge = seenDefeats.ArmyType == today.ArmyType && seenDefeats.Difficult == today.Difficult;
        if (isSameChallenge && guards.Exists(static guard => guard.IsDefeated))
            return;
        var defeated = Enumerable.Range(0, guards.Count).Where(i => guards[i].IsDefeated);
        seenDefeats = (today.ArmyType, today.Difficult, [.. defeated]);
    }

    void ScrollToSelectedPage(VarStore? _)
    {
        if (mPrevSelectedBGIndex >= 0)
            mLand.GoTo(mPrevSelectedBGIndex);
    }

    /// <summary>Slides the bars at the top and the bottom into the picture or out of it.</summary>
    public void SetUIControlsShowState(bool isVisible)
    {
        mTop.Play(!isVisible);
        mBottom.Play(!isVisible);
    }

    public override void OnDestroy()
    {
        API.NextFrame.Remove(ScrollToSelectedPage);
        base.OnDestroy();
    }
}
