/*
 * Draws the ranked challenge and passes the player's choices on, while the season's state is
 * handed in from outside. OnStart wires the buttons and creates the RankData that ShowRankData
 * needs, so it has to run first. ShowRankData empties the list and starts two requests: the rows
 * come back through the callback set in OnStart, the player's own rank through ReadOwnRank.
 * ShowSelfRank then combines that rank with the victories in API.Role. ShowByRecordData fills the
 * right side independently of the ranking, and a click on the attack button only raises Attack.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The ranked challenge: on the right the next army and its rules, on the left the ranking by armies beaten this
/// season.
/// </summary>
[Layout("RankChallengePanel")]
public sealed class RankChallengePanel : IPanel
{
    /// <summary>Raised when the player starts the challenge.</summary>
    public const int Attack = 10001;

    /// <summary>The id of the only row in the table RankChallengeTime. All seasons have the same times.</summary>
    const int SeasonRow = 1;

    /// <summary>
    /// Names the ranking both in the requests and in the pattern of ReadOwnRank, which accepts
    /// constants only.
    /// </summary>
    const string ChallengeRankName = RankingNames.RankedChallenge;
    /// <summary>
    /// These paths have to stay constants, because the Child attributes below are built from them.
    /// </summary>
    const string RightFrame = "BottomInfo/BottomRightFrame/";
    const string LeftFrame = "BottomInfo/BottomLeftFrame/";
    const string ArmyInfo = RightFrame + "TopInfo/";

    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child(RightFrame + "Buttons/Attack")]
    CButton mAttack = null!;

    [Child(RightFrame + "Buttons/Attack/Text")]
    CText mAttackText = null!;

    [Child(RightFrame + "BtnCountRwd")]
    CButton mRankReward = null!;

    [Child(RightFrame + "BtnCountRwd/PropItem")]
    SceneObject mRankRewardItem = null!;

    [Child(ArmyInfo + "ArmyCount")]
    CText mArmyCount = null!;

    [Child(RightFrame + "ChallengeCount/CText")]
    CText mTries = null!;

    [Child(RightFrame + "imgRewardBg/CText")]
    CText mRewardTip = null!;

    [Child(RightFrame + "LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect mRewards = null!;

    [Child(ArmyInfo + "Hero")]
    SceneObject mHero = null!;

    [Child(ArmyInfo + "DefeatAll")]
    SceneObject mDefeatAll = null!;

    [Child(ArmyInfo + "Hero/Head/HeadBg/HeroHead")]
    CRawImage mHeroHead = null!;

    [Child(ArmyInfo + "Hero/Head/stars")]
    SceneObject mStars = null!;

    [Child(ArmyInfo + "Hero/HeroName/Name")]
    CText mHeroName = null!;

    [Child(ArmyInfo + "Hero/SoldierCount/Value")]
    CText mSoldiers = null!;

    [Child(ArmyInfo + "Hero/FormationName/FormationName")]
    CText mFormation = null!;

    [Child(ArmyInfo + "SpecialRule")]
    SceneObject mRules = null!;

    [Child(ArmyInfo + "SpecialRule/Soldier")]
    CText mRuleSoldier = null!;

    [Child(ArmyInfo + "SpecialRule/Formation")]
    CText mRuleFormation = null!;

    [Child(RightFrame + "Time")]
    CText mTime = null!;

    [Child(RightFrame + "Frame/UpArea")]
    CRawImage mUpArea = null!;

    [Child(LeftFrame + "RankScroll")]
    LoopVerticalScrollRect mRankScroll = null!;

    [Child(LeftFrame + "None")]
    SceneObject mNone = null!;

    [Child(LeftFrame + "MySelfRankItem")]
    SceneObject mMySelf = null!;

    /// <summary>
    /// The rows received since the last ShowRankData, in the order of arrival; the scroll is filled
    /// from this same list.
    /// </summary>
    readonly List<object> mDataList_Challenge = [];
    RankData? mRankChaRankData;

    /// <summary>The player's rank, 0 without one.</summary>
    int rank;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mAttack.Clicked.Add(() => Raise(Attack));
        mRankReward.Clicked.Add(OpenRewards);
        mRewards.SetCellClass<ChallAwardItem>();
        mRankScroll.SetCellClass<ChaRankCell>();
        // Reaching the end of the list lets RankData check whether to request more rows, which
        // then arrive in the callback below.
        mRankScroll.SetNewEndDelegate(_ => mRankChaRankData?.CheckRequest());
        mRankScroll.On<string>(ChaRankCell.Choose, static name =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, name)
            )
        );
        mRankChaRankData = new(ChallengeRankName, RankChallengeInfo_Rank.Read, rows =>
        {
            // New rows are appended to the earlier ones, so a reload has to clear the list first
            // or players would appear twice.
            mDataList_Challenge.AddRange(rows);
            mNone.SetActive(mDataList_Challenge.Count == 0);
            mRankScroll.SetObjectsToFill(mDataList_Challenge);
            mRankScroll.RefreshCells();
        });
        // Without the season's row in the table the text stays empty.
        mTime.text = Tables.Get<DRankChallengeTimeSer>()?.GetByID(SeasonRow) is { } season
            ? API.Text.GetUIString("UIRankCha10", season.EndTime) // "Ends on Monday at {0}"
            : "";
    }

    /// <summary>Loads the ranking again from its first page, with the player's own rank.</summary>
    public void ShowRankData()
    {
        // Clearing comes before Init, so that the new rows don't land behind the old ones. Filling
        // the scroll with the empty list removes the old rows at once instead of when the answer
        // arrives.
        mDataList_Challenge.Clear();
        mRankScroll.Fill(mDataList_Challenge);
        mRankChaRankData!.Init();
        API.Rank.GetGlobalRank(ChallengeRankName, API.Role.UniqueId);
        // Draws the rank known so far; ReadOwnRank draws it again once the answer to the request
        // above is there.
        ShowSelfRank();
    }

    public void ReadOwnRank(RankAnswer answer)
    {
        // Answers to other questions or about other rankings are dropped, so they can't overwrite
        // the rank kept here.
        if (answer is not { Question: GlobalRankREQ.REQ_GET_RANK, Ranking: ChallengeRankName })
            return;
        rank = answer.OwnRank;
        ShowSelfRank();
    }

    /// <summary>
    /// Needs no request, so it can also run right after a victory: the number of beaten armies is
    /// read anew, while the rank stays the one from the last answer.
    /// </summary>
    public void ShowSelfRank()
    {
        var beaten = API.Role.RankChallengeVecNum;
        ChaRankCell.Fill(
            mMySelf,
            new(rank, beaten, API.Role.Level, API.Role.Name, API.Role.RoleIconID, API.Role.HeadFrame)
        );
        // The reward depends on the rank and on the armies beaten. With rank 0 the table isn't
        // asked, and the reward item is hidden.
        var rankReward = rank > 0 ? Tables.Get<DRankChallengeRewardSer>()?.GetRankData(rank, beaten) : null;
        mRankRewardItem.SetActive(rankReward is not null);
        // The pattern takes the last cell of the reward and doesn't match an empty list, in which
        // case nothing is loaded. A click on the item opens the same window as the button around
        // it.
        if (rankReward is not null && RewardItems.CellsOf(rankReward.RewardID.ToString()) is [.., var mostValuable])
            API.CommonUI.DynamicLoadPropItem(mRankRewardItem, mostValuable, OpenRewards);
    }

    static void OpenRewards() => API.UIService.Open<RankChaRewardPanelService>();

    /// <summary>Shows the player's progress and the next army.</summary>
    /// <param name="army">The next army; without heroes when all are beaten.</param>
    public void ShowByRecordData(RankChallengeData state, NpcArmy? army, DRankChallengeInfo? rules)
    {
        mArmyCount.text = API.Text.GetUIString("UI_TroopsOfEnemy", state.ArmyCount, state.TotalArmyCount);
        mTries.text = API.Text.GetUIString(
            "UIRankCha12", // "Tries {0} / {1}"
            state.TriesLeft,
            state.TotalChallengeCount
        );
        ChallengePanel.ShowAttack(mAttack, mAttackText, ChallengeDataService.GetObstacle(state));
        // Stays null both without an army and with an army that has no heroes. A hero therefore
        // proves that the army exists, which is what the "army!" below relies on.
        var hero = army?.Heroes.FirstOrDefault();
        mHero.SetActive(hero is not null && state.ArmyCount > 0);
        // Reads what the line above has just set, so the order matters: either the hero or the
        // notice that all are beaten is visible, not both. An ArmyCount of 0 brings up the notice
        // even if a hero was passed.
        mDefeatAll.SetActive(!mHero.Active);
        if (hero is not null)
        {
            mSoldiers.text = Wording.FullAmount(army!.Soldiers);
            mFormation.text = API.Text.GetUIString(army.Formation?.Name ?? "");
            ChallengePanel.ShowField(mUpArea, rules?.Terrian);
            ChallengePanel.ShowLeader(hero, mHeroHead, mStars, mHeroName);
        }
        // Once the hero is hidden, null is passed on purpose: it hides the restrictions too, which
        // would otherwise remain from the army before.
        ShowForbidden(mHero.Active ? rules : null);
        ShowReward(state);
    }

    /// <summary>Shows which soldier types and formations are forbidden to the player's army.</summary>
    void ShowForbidden(DRankChallengeInfo? rules)
    {
        // Missing rules count as empty lists, so null and a row without restrictions lead to the
        // same result.
        var soldiers = Wording.List(
            (rules?.SoldierNo ?? []).Select(static kind => API.Text.GetUIString("SoldierSubClass" + (int)kind))
        );
        var formations = Wording.List(
            ArmyForbidden
                .WithUpgrades(rules?.FormationNo ?? [])
                .Select(static formation => API.Text.GetUIString("FormationName" + formation))
        );
        // The sum of both lengths is above 0 as soon as one list has text, so the frame appears
        // for either restriction, and each line below appears only for its own.
        mRules.SetActive(soldiers.Length + formations.Length > 0);
        mRuleSoldier.Owner.SetActive(soldiers.Length > 0);
        mRuleFormation.Owner.SetActive(formations.Length > 0);
        mRuleSoldier.text = API.Text.GetUIString("UIRankCha03", soldiers); // "Not allowed: {0}"
        mRuleFormation.text = API.Text.GetUIString("UIRankCha08", formations); // "Formations not allowed: {0}"
    }

    /// <summary>
    /// Looks up the reward for the number of armies beaten, unlike ShowSelfRank, which looks one up
    /// by rank. If the row found has a ConditionNum of 20, the tip asks for 20 enemies; without a
    /// row the tip says so and CellsOf gets null.
    /// </summary>
    void ShowReward(RankChallengeData state)
    {
        var nextReward = Tables
            .Get<DRankChallengeRewardSer>()
            ?.GetNextData(state.Difficult, API.Role.RankChallengeVecNum, DRankChallengeRewardSer.ByArmies);
        mRewardTip.text = nextReward is null
            ? API.Text.GetUIString("UIRankCha13") // "No further reward"
            : API.Text.GetUIString("UIChallenge009", nextReward.ConditionNum); // "Beat {0} enemies"
        mRewards.Fill(RewardItems.CellsOf(nextReward?.RewardID.ToString()));
    }

    public override void OnDestroy()
    {
        // Ends the RankData before the base class cleans up; it is still null if OnStart hasn't
        // run.
        mRankChaRankData?.Destroy();
        base.OnDestroy();
    }

    /// <summary>A player in the ranking of the ranked challenge.</summary>
    [Layout("ChaRankCell")]
    public sealed class ChaRankCell : ScrollCellBase
    {
        /// <summary>Raised when the player clicks the row, with the name of the player in it.</summary>
        public const int Choose = 2001;

        const int FrameSize = 62;

        [Child("Btn")]
        CButton mBtn = null!;

        public override void Init()
        {
            base.Init();
            mBtn.Clicked.Add(() =>
            {
                // The data is read at the click and not kept from Init, because SetData can give
                // the same cell another player later.
                if (m_data is RankChallengeInfo_Rank row)
                    Raise(Choose, row.Name);
            });
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is RankChallengeInfo_Rank row)
                Fill(Transform.Owner, row);
        }

        /// <summary>
        /// Static and independent of a cell, because ShowSelfRank also uses it for the player's own
        /// line outside the scroll. A rank of 0 or less is written as "-", and a line without a
        /// frame image simply gets no frame.
        /// </summary>
        public static void Fill(SceneObject line, RankChallengeInfo_Rank row)
        {
            RankRow.Write(
                line,
                ("Rank/Text", row.nRankID > 0 ? row.nRankID.ToString() : "-"),
                ("Name/Text", row.Name),
                ("Conquer/Text", API.Text.GetUIString("UIRankCha11", row.RankChallengeVecNum)) // "Armies beaten: {0}"
            );
            API.UITools.SetPortrait(line.Transform.Find("Head/HeadMask/Hero")?.Owner.Get<CImage>(), row.HeadIcon);
            if (line.Transform.Find("Head/imgHeadBg")?.Owner.Get<CImage>() is { } frame)
                API.UITools.SetHeadFrame(frame, row.HeadFrame, FrameSize);
        }
    }
}
