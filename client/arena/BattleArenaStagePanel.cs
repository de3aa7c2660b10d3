/*
 * Choosing a grade, by a click on a row or through SelectGrade, ends in ChooseSelectedArenaGrade,
 * which stores it in ChosenGrade, redraws the emblem, name and rewards, and raises an event. The
 * panel requests no rankings itself: the owner reacts to the event, calls ClearRanks and later
 * hands the rows to FreshArenaRankUIData. Further rows are asked for through a second event, which
 * the rank list triggers.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with all arena grades, and the rewards and ranking list of the selected one.</summary>
[Layout("BattleArenaStagePanel")]
public sealed class BattleArenaStagePanel : IPanel
{
    /// <summary>Raised when the player selects a grade, so that its ranking list is requested.</summary>
    public const int ChooseSelectedArenaGradeEvent = 10001;

    /// <summary>Raised when the list needs further rows, with the first missing rank and the number of rows.</summary>
    public const int RequestNewPageDataEvent = 10004;

    const string LeftFrame = "BottomInfo/BottomLeftFrame/";
    const string RightFrame = "BottomInfo/BottomRightFrame/";

    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child(LeftFrame + "SelectedStage/imgStage")]
    CImage mStage = null!;

    [Child(LeftFrame + "SelectedStage/imgStageName/Text")]
    CText mStageName = null!;

    [Child(LeftFrame + "txtReward/AwardScroll")]
    LoopHorizontalScrollRect mRewards = null!;

    [Child(LeftFrame + "Scroll")]
    LoopVerticalScrollRect mRanks = null!;

    [Child(LeftFrame + "None")]
    SceneObject mNone = null!;

    [Child(RightFrame + "Scroll")]
    LoopVerticalScrollRect mGrades = null!;

    [Child(RightFrame + "btnMyStage")]
    CButton mMyStage = null!;

    /// <summary>
    /// Created in OnStart, so ClearRanks and FreshArenaRankUIData must not be called before that.
    /// </summary>
    ArenaRankList ranks = null!;

    /// <summary>
    /// Null until a grade is chosen, and it stays null if SelectGrade gets a number for which
    /// ArenaGrade.Of finds nothing.
    /// </summary>
    public ArenaGrade? ChosenGrade { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mRewards.SetCellClass<ActivityAwardLoopScrollItem>();
        mGrades.SetCellClass<BattleArenaGradeScrollItem>();
        mGrades.On<ArenaGrade>(BattleArenaGradeScrollItem.BattleArenaGradeScrollItemOnClick, ChooseSelectedArenaGrade);
        ranks = new(mRanks, mNone, (rank, count) => Raise(RequestNewPageDataEvent, rank, count));
        mMyStage.Clicked.Add(ranks.ScrollToOwnRow);
        // Stays off until FreshArenaRankUIData finds the player's own row, because there is
        // nothing to scroll to before.
        mMyStage.Interactable = false;
    }

    public void SelectGrade(int grade)
    {
        mGrades.Fill(ArenaGrade.All);
        if (ArenaGrade.Of(grade) is { } own)
            ChooseSelectedArenaGrade(own);
    }

    public void ClearRanks() => ranks.Clear();

    void ChooseSelectedArenaGrade(ArenaGrade grade)
    {
        // Choosing the current grade again does nothing, so it neither clears the list nor causes
        // another request.
        if (ChosenGrade?.AGrade == grade.AGrade)
            return;
        ChosenGrade = grade;
        // Set before the refresh, because the cells read their selected state while they are being
        // filled.
        mGrades.SelectedIndex = grade.Index;
        mGrades.RefreshCells();
        mStage.ChangeSprite(ArenaGrade.GetEmblem(grade.AGrade));
        mStageName.text = ArenaGrade.GetName(grade.AGrade);
        ArenaRewardLists.ShowRewards(mRewards, [grade.DailyPrize, .. grade.VictoryRewards]);
        // Raised only after ChosenGrade is set, because the handler reads the grade from there and
        // the event carries none.
        Raise(ChooseSelectedArenaGradeEvent);
    }

    public void FreshArenaRankUIData(List<ArenaRankingRow> players)
    {
        ranks.Fill(players);
        mMyStage.Interactable = ranks.HasOwnRow;
    }

    public override void OnDestroy()
    {
        ranks.Destroy();
        base.OnDestroy();
    }
}

/// <summary>A row with a grade and its score range, or the era that unlocks it.</summary>
[Layout("BattleArenaGradeScrollItem")]
public sealed class BattleArenaGradeScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the grade, with its <see cref="ArenaGrade"/>.</summary>
    public const int BattleArenaGradeScrollItemOnClick = 20001;

    [Child(".")]
    CButton mItemBtn = null!;

    [Child("imgSelected")]
    SceneObject mSelectedImg = null!;

    [Child("imgStageIcon")]
    CImage mStageIconImg = null!;

    [Child("imgStage/txtStageName")]
    CText mStageNameTxt = null!;

    [Child("imgNeed/txtScoreNeed")]
    CText mScoreNeedTxt = null!;

    [Child("Mask")]
    SceneObject mUnableMask = null!;

    public override void Init()
    {
        base.Init();
        // The data is read at the time of the click, so a cell that is reused for another row
        // raises the grade it shows now.
        mItemBtn.Clicked.Add(() => Raise(BattleArenaGradeScrollItemOnClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaGrade grade)
            return;
        var era = ArenaGrade.GetUnlockEra(grade.AGrade);
        mSelectedImg.SetActive(Selected);
        mStageIconImg.ChangeSprite(ArenaGrade.GetEmblem(grade.AGrade));
        mStageNameTxt.text = ArenaGrade.GetName(grade.AGrade);
        // An era that is still needed takes precedence over the scores. Otherwise a next score
        // below 1 means that the range has no upper end: a base of 100 gives "100 points and more"
        // with a next score of 0, but "100 to 200 points" with 200.
        mScoreNeedTxt.text =
            era is not null ? API.Text.GetUIString("UI_BattleArenaEraLimit2", era) // "Opens in the era of {0}"
            // "{0} points and more"
            : grade.NextGradeScore < 1 ? API.Text.GetUIString("BattleArenaPanel015", grade.BaseScore)
            // "{0} to {1} points"
            : API.Text.GetUIString("UI_BattleArena_18", grade.BaseScore, grade.NextGradeScore);
        mItemBtn.Interactable = era is null;
        mUnableMask.SetActive(era is not null);
    }
}
