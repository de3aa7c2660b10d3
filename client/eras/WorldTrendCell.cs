using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The row of an era: when the next one begins, what changes, and the reward. Only time decides when an era begins. The
/// numbers of cities and alliances are just for information.
/// </summary>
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
            Countdown.RunEachHour(
                mlbConditionTime,
                API.DataService.Running<WorldTrendDataService>()?.CurAgeBeginTime ?? 0,
                () => mlbConditionTime.text = GetEraTimeText()
            );
        else
            mlbConditionTime.text = "";
        mlbConditionNums.text =
            row.ConditionNums.Length > 0 ? API.Text.GetUIString(row.ConditionNums, GetConditionCount(row)) : "";
        mlbResultTitle.text = API.Text.GetUIString(row.ResultTile);
        mlbResultInfo.text = API.Text.GetUIString(row.Result);
        var canCollect = era.mAwardState == TrendAwardState.ERA_REWARD_NOT_RECEIVE;
        mbtnAwardBtn.Owner.SetActive(canCollect);
        mbtnAwardBtn.Interactable = true;
        mEffect.SetActive(canCollect);
        mimageAward.Color = canCollect ? Colors.White : gray;
    }

    /// <summary>
    /// Returns the text with the number of cities in the first era, or of alliances of the row's rank in later ones.
    /// The number is just for information: it doesn't affect when the next era begins.
    /// </summary>
    static string GetConditionCount(WorldTrendInfoExt row)
    {
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return "";
        var rank = eras.GetCuildSumsInfoList.Find(rank => (int)rank.mGuildState == row.GuildLevel);
        var count = row.EraIndex == (int)EraIndex.ERA_INDEX_PEACE ? eras.CurCityNums : rank?.mNums ?? 0;
        return API.Text.GetUIString("ui_WorldTrend_conditionNumsUse", count);
    }

    static string GetEraTimeText()
    {
        const int secondsPerHour = 3600;
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return "";
        var passedSeconds = Math.Max(0, GameTime.GetServerTimestamp - eras.CurAgeBeginTime);
        var passedTime = API.Text.GetUIString(
            "ui_WorldTrend_conditionTimeUse",
            passedSeconds / ServerDays.Seconds,
            passedSeconds % ServerDays.Seconds / secondsPerHour
        );
        if (eras.GetNextTrendName().Length == 0)
            return API.Text.GetUIString("ui_WorldTrend_conditionTime8", passedTime); // "The last era. It began {0} ago"
        var maxDays = eras.CurAgeDay / ServerDays.Seconds;
        return GetRulerKey(eras.CurAgeId) is { } rulerKey
            ? API.Text.GetUIString(rulerKey, passedTime, maxDays)
            : API.Text.GetUIString("ui_WorldTrend_conditionTime", maxDays, passedTime);
    }

    /// <summary>
    /// Returns the text key for an era whose time is shown as the reign of kings, emperors or one power, or null for
    /// other eras. It depends on the type of the world.
    /// </summary>
    static string? GetRulerKey(EraIndex era) =>
        era switch
        {
            // "kings have ruled for {1} days (so far {0})"
            EraIndex.ERA_INDEX_KINGDOM when API.Role.IsOldWorld => "ui_WorldTrend_conditionTime5",
            EraIndex.ERA_INDEX_EMPEROR when API.Role.WorldType == (int)RolePropertyManager.WorldTypeDefine.NewWorld1 =>
                "ui_WorldTrend_conditionTime7", // "emperors have ruled for {1} days (so far {0})"
            EraIndex.ERA_INDEX_HEGEMONY when API.Role.WorldType == (int)RolePropertyManager.WorldTypeDefine.NewWorld2 =>
                "ui_WorldTrend_conditionTime9", // "one power has ruled for {1} days (so far {0})"
            _ => null,
        };
}

/// <summary>An era in the list, with its state and reward.</summary>
public sealed record TrendCellData(WorldTrendInfoExt mConfigInfo, AgeState mAgeState, TrendAwardState mAwardState);
