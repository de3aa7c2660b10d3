using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.UI;

/// <summary>An era in the list, with its state and reward.</summary>
public sealed record TrendCellData(WorldTrendInfoExt mConfigInfo, AgeState mAgeState, TrendAwardState mAwardState);

[Layout("WorldTrendPanel")]
public sealed class WorldTrendPanel : IPanel
{
    public const int CLICK_ITEM_AWARDBTN_GET = 1;
    public const int CLICK_SEND_AWARDBTN_GET = 2;

    [Child("UIBack/btnClose")]
    CButton mbtnClose = null!;

    [Child("DataScroll")]
    LoopVerticalScrollRect mRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mRect.SetCellClass<WorldTrendCell>();
        mRect.On<TrendCellData>(CLICK_ITEM_AWARDBTN_GET, era =>
            Raise(CLICK_SEND_AWARDBTN_GET, era.mConfigInfo.EraIndex)
        );
    }

    /// <summary>Fills the list. It opens at the current era, and keeps its scroll position afterwards.</summary>
    public void Show(List<TrendCellData> eras, int now)
    {
        var known = mRect.totalCount == eras.Count;
        mRect.SetObjectsToFill(eras);
        if (known)
            mRect.RefreshCells();
        else
            mRect.GoTo(now - 1);
    }
}

[Layout("WorldTrendCell")]
public sealed class WorldTrendCell : ScrollCellBase
{
    [Child("LeftIconNode/ageState")]
    CText mlbAgeState = null!;

    [Child("LeftIconNode/ageName")]
    CText mlbAgeName = null!;

    [Child("LeftIconNode/icon")]
    CImage mspAgeIcon = null!;

    [Child("imgMask")]
    SceneObject mMaskObject = null!;

    [Child("ConditionNode")]
    SceneObject mConditionNode = null!;

    [Child("ConditionNode/titlelb")]
    CText mlbConditionTitle = null!;

    [Child("ConditionNode/timelb")]
    CText mlbConditionTime = null!;

    [Child("ConditionNode/occupylable")]
    CText mlbConditionNums = null!;

    [Child("ResultNode/titlelb")]
    CText mlbResultTitle = null!;

    [Child("ResultNode/Content")]
    CText mlbResultInfo = null!;

    [Child("awardNode/awardbtn")]
    CImage mimageAward = null!;

    [Child("awardNode/getbtn")]
    CButton mbtnAwardBtn = null!;

    [Child("awardNode/Effect")]
    SceneObject mEffect = null!;

    static readonly Color gray = new(0.5f, 0.5f, 0.5f);

    public override void Init()
    {
        base.Init();
        mbtnAwardBtn.Clicked.Add(() =>
        {
            mbtnAwardBtn.Interactable = false;
            Raise(WorldTrendPanel.CLICK_ITEM_AWARDBTN_GET, m_data);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TrendCellData { mConfigInfo: var row } era)
            return;
        mlbAgeState.text = API.Text.GetUIString(
            era.mAgeState switch
            {
                AgeState.History => "ui_WorldTrend_history",
                AgeState.Now => "ui_WorldTrend_now",
                _ => "ui_WorldTrend_futrue",
            }
        );
        mlbAgeName.text = API.Text.GetUIString(row.AgeName);
        mspAgeIcon.ChangeSprite(row.AgIcon);
        mMaskObject.SetActive(era.mAgeState != AgeState.Now);
        mConditionNode.SetActive(era.mAgeState == AgeState.Now);
        mlbConditionTitle.text = API.Text.GetUIString(row.ConditionTitle);
        Countdown.End(mlbConditionTime);
        if (era.mAgeState == AgeState.Now)
            Countdown.EachHour(
                mlbConditionTime,
                API.DataService.Running<WorldTrendDataService>()?.CurAgeBeginTime ?? 0,
                () => mlbConditionTime.text = GetEraTimeText()
            );
        else
            mlbConditionTime.text = "";
        mlbConditionNums.text =
            row.ConditionNums.Length > 0 ? API.Text.GetUIString(row.ConditionNums, GetConditionCount(row)) : "";
        (mlbResultTitle.text, mlbResultInfo.text) = (
            API.Text.GetUIString(row.ResultTile),
            API.Text.GetUIString(row.Result)
        );
        var canCollect = era.mAwardState == TrendAwardState.ERA_REWARD_NOT_RECEIVE;
        mbtnAwardBtn.Owner.SetActive(canCollect);
        mbtnAwardBtn.Interactable = true;
        mEffect.SetActive(canCollect);
        mimageAward.Color = canCollect ? new(1, 1, 1) : gray;
    }

    /// <summary>
    /// Returns the number that can end the era: cities in the first one, alliances of a certain rank later.
    /// </summary>
    static string GetConditionCount(WorldTrendInfoExt row) =>
        API.DataService.Running<WorldTrendDataService>() is not { } eras
            ? ""
            : API.Text.GetUIString(
                "ui_WorldTrend_conditionNumsUse",
                row.EraIndex == 0
                    ? eras.CurCityNums
                    : eras.GetCuildSumsInfoList.Find(rank => (int)rank.mGuildState == row.GuildLevel)?.mNums ?? 0
            );

    static string GetEraTimeText()
    {
        const int secondsOfHour = 3600;
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return "";
        var passed = Math.Max(0, GameTime.GetServerTimestamp - eras.CurAgeBeginTime);
        var used = API.Text.GetUIString(
            "ui_WorldTrend_conditionTimeUse",
            passed / ServerDays.Seconds,
            passed % ServerDays.Seconds / secondsOfHour
        );
        return eras.GetNextTrendName().Length == 0 ? API.Text.GetUIString("ui_WorldTrend_conditionTime8", used)
            : GetRulerKey(eras.CurAgeId) is { } reign
                ? API.Text.GetUIString(reign, used, eras.CurAgeDay / ServerDays.Seconds)
            : API.Text.GetUIString("ui_WorldTrend_conditionTime", eras.CurAgeDay / ServerDays.Seconds, used);
    }

    /// <summary>
    /// Returns the text key for eras that name their ruler, which depends on the kind of world, or null.
    /// </summary>
    static string? GetRulerKey(EraIndex era) =>
        (int)era switch
        {
            3 when API.Role.IsOldWorld => "ui_WorldTrend_conditionTime5",
            4 when API.Role.WorldType == 2 => "ui_WorldTrend_conditionTime7",
            5 when API.Role.WorldType == 3 => "ui_WorldTrend_conditionTime9",
            _ => null,
        };
}
