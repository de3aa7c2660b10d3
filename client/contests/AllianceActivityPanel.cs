namespace Ordovan.GameLogic.UI;

/// <summary>
/// A list of contests, and a page about the selected one. The page shows the parts that this contest has: prizes,
/// progress, a story.
/// </summary>
[Layout("AllianceActivityPanel")]
public sealed class AllianceActivityPanel : IPanel
{
    /// <summary>Raised when the player opens the window about the eras.</summary>
    public const int OnShowTimeBtnClickEvent = 10003;

    /// <summary>
    /// Raised when the player opens the ranking. Value: whether it is the ranking of players, not that of alliances.
    /// </summary>
    public const int OnRankBtnClickEvent = 10004;

    /// <summary>
    /// Raised when the player chooses a contest in the menu, with its <see cref="AllianceActivityMain"/>.
    /// </summary>
    public const int OnMenuItemClickEvent = 20001;

    /// <summary>
    /// The end time of a contest that lasts as long as the era. This game's own server sends the real time instead.
    /// </summary>
    const int EndOfEra = -1;

    [Child("UIFrame/Close")]
    CButton mCloseBtn = null!;

    [Child("LeftArea/ActivityScroll")]
    LoopVerticalScrollRect mMenu = null!;

    [Child("None")]
    SceneObject mNone = null!;

    [Child("Page")]
    SceneObject mPage = null!;

    [Child("Page/TitleTxt")]
    CText mTitle = null!;

    [Child("Page/TaskTarget")]
    CText mGoal = null!;

    [Child("Page/BtnShowTime")]
    CButton mEra = null!;

    [Child("Page/BtnShowTime/Timer")]
    CText mEraTime = null!;

    [Child("Page/Prizes")]
    SceneObject mPrizes = null!;

    [Child("Page/Prizes/RewardScroll")]
    LoopVerticalScrollRect mPrizeList = null!;

    [Child("Page/Side")]
    SceneObject mSide = null!;

    [Child("Page/Side/AllianceName")]
    CText mAllianceName = null!;

    [Child("Page/Side/UIScroll")]
    LoopVerticalScrollRect mFacts = null!;

    [Child("Page/Side/ActivityDes")]
    CText mSideTale = null!;

    [Child("Page/Side/BtnRank")]
    CButton mRank = null!;

    [Child("Page/Tale")]
    SceneObject mTale = null!;

    [Child("Page/Tale/Text")]
    CText mTaleText = null!;

    bool isForPlayers;
    string shownId = "";

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mMenu.SetCellClass<ActivityMenuLoopScrollItem>();
        mMenu.On<AllianceActivityMain>(ActivityMenuLoopScrollItem.AVTIVITYMENUCLICK, contest =>
            Raise(OnMenuItemClickEvent, contest)
        );
        mPrizeList.SetCellClass<AllianceActivityTaskScrollItem>();
        mFacts.SetCellClass<AllianceActivityDetailScrollItem>();
        mEra.Clicked.Add(() => Raise(OnShowTimeBtnClickEvent));
        mRank.Clicked.Add(() => Raise(OnRankBtnClickEvent, isForPlayers));
    }

    public override void OnHide()
    {
        shownId = "";
        base.OnHide();
    }

    public void ShowMenu(List<MenuEntry> entries)
    {
        ActivityMenuLoopScrollItem.Fill(mMenu, entries);
        mNone.SetActive(entries.Count == 0);
        mPage.SetActive(entries.Count > 0);
    }

    public void ShowEra(AllianceActivityData era, bool isLast)
    {
        var name = API.Text.GetUIString("UI_AllianceActivity_07", era.TimeName);
        if (isLast)
        {
            Countdown.End(mEraTime);
            mEraTime.text = name + API.Text.GetUIString("AllianceActivityPanel006"); // "no end"
        }
        else
            Countdown.Start(mEraTime, GameTime.GetServerTimestamp + era.MaxLeftTime, onChange: remainingSeconds =>
                mEraTime.text =
                    // "{0} left"
                    name + API.Text.GetUIString("UI_AllianceActivity_26", Wording.Duration(remainingSeconds))
            );
    }

    /// <summary>
    /// Shows the page of a contest. It has the parts for which the contest has data, if its type allows them. A page
    /// without prizes shows a story or advice instead.
    /// </summary>
    public void InitTaskData(AllianceActivityMain contest)
    {
        var hasPrizes = !contest.IsStory && contest.Data.Exists(static prize => prize.AwardContent.Count > 0);
        isForPlayers = contest.IsForPlayers;
        mTitle.text = API.Text.GetUIString(ContestIds.NameOf(contest.MainID));
        mGoal.text = contest.MainDesc.Length > 0 ? API.Text.GetUIString(contest.MainDesc, GetEndText(contest)) : "";
        mEra.Owner.SetActive(contest.ShowsEra);
        mPrizes.SetActive(hasPrizes);
        mSide.SetActive(hasPrizes);
        mTale.SetActive(!hasPrizes);
        mFacts.Owner.SetActive(contest.HasFacts && (isForPlayers || API.Role.GuildName.Length > 0));
        mAllianceName.text =
            isForPlayers ? API.Role.Name
            : API.Role.GuildName is { Length: > 0 } name ? name + GetEnemySuffix(contest)
            : API.Text.GetUIString(AllianceRefusals.NoAlliance);
        mSideTale.text = contest.ContentDesc;
        mTaleText.text =
            contest.ContentDesc.Length > 0
                ? contest.ContentDesc
                : string.Join('\n', contest.Data.Select(AllianceActivityModel.GetTaskText).OfType<string>());
        FillList(mPrizeList, hasPrizes ? contest.Data : [], contest.MainID);
        FillList(mFacts, contest.UITypes, contest.MainID);
        shownId = contest.MainID;
    }

    /// <summary>Returns the name of the enemy alliance, to be added to the player's own on pages about a war.</summary>
    static string GetEnemySuffix(AllianceActivityMain contest) =>
        WarContests.Contains(contest.ID)
        && API.DataService.Running<WarScoreService>()
            is { Kind: WarKind.Declared, Enemy.Alliance: { Length: > 0 } enemy }
            ? $" \u2013 {enemy}"
            : "";

    /// <summary>Fills a list. It keeps its scroll position if the same contest was already shown.</summary>
    void FillList<T>(LoopVerticalScrollRect list, List<T> rows, string id)
    {
        list.SetObjectsToFill(rows);
        if (id == shownId)
            list.RefreshCells();
        else
            list.RefillCells();
    }

    static string GetEndText(AllianceActivityMain contest)
    {
        var end = contest.EndTime;
        return end > GameTime.GetServerTimestamp
            ? Wording.Date(end)
            : API.Text.GetUIString(
                end == EndOfEra ? "UI_AllianceActivity_43" // "when the era ends"
                : end <= 0 ? "AllianceActivityPanel006" // "no end"
                : "UI_AllianceActivity_41" // "over"
            );
    }
}

/// <summary>A row with one fact about the player or their alliance, such as its rank.</summary>
[Layout("AllianceActivityDetailScrollItem")]
public sealed class AllianceActivityDetailScrollItem : ScrollCellBase
{
    [Child("Text")]
    CText mText = null!;

    [Child("Num")]
    CText mNum = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not UIType fact)
            return;
        mText.text = fact.Title ?? "";
        mNum.text = fact.Content;
    }
}

/// <summary>
/// A prize and its conditions. During a war, it is highlighted while the player's points are in the range for this
/// prize.
/// </summary>
[Layout("AllianceActivityTaskScrollItem")]
public sealed class AllianceActivityTaskScrollItem : ScrollCellBase
{
    [Child("imgQuality/imgLvl")]
    CImage mBadge = null!;

    [Child("Quality")]
    CText mQuality = null!;

    [Child("condition")]
    CText mCondition = null!;

    [Child("AwardScroll")]
    LoopHorizontalScrollRect mAwards = null!;

    static readonly Color reachedColor = new(0.45f, 0.9f, 0.55f);
    static readonly Color normalColor = Colors.White;

    public override void Init()
    {
        base.Init();
        mAwards.SetCellClass<ActivityAwardLoopScrollItem>();
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceActivityTask prize)
            return;
        mBadge.ChangeSprite($"UI_Welfare_Num_{index + 1}");
        mQuality.text = API.Text.GetUIString(
            prize.TaskDesc,
            prize.occupyGuild.Length > 0 && prize.occupySecond > 0
                ? $" ({Wording.Labelled(prize.occupyGuild, Wording.Duration(prize.occupySecond))})"
                : ""
        );
        var points = PointsFor(prize);
        mQuality.Color = points > 0 ? reachedColor : normalColor;
        // "You have {0}"
        mCondition.text = points > 0 ? API.Text.GetUIString("AllianceActivityTaskScrollItem001", points) : "";
        mAwards.Fill(prize.AwardContent);
    }

    /// <summary>Returns the player's points in the current war if they would bring this prize, otherwise 0.</summary>
    static int PointsFor(AllianceActivityTask prize) =>
        API.DataService.Running<WarScoreService>() is { Kind: not WarKind.None } war
            ? prize.War.GetPoints(war.Exploit, war.WallDamage, war.HoldsCity)
            : 0;

    public override void Destroy()
    {
        mAwards.ClearCells(true);
        base.Destroy();
    }
}
