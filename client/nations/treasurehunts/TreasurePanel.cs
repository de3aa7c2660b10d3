namespace Ordovan.GameLogic.UI;

/// <summary>The window in which officers pay for treasure hunts of the alliance.</summary>
[Layout("TreasurePanel")]
public sealed class TreasurePanel : IPanel, IFollowsRights
{
    /// <summary>Raised with the kind of hunt that was clicked.</summary>
    public const int Hunt = 1001;

    // Values of GuildFindTreInfo.ConditionType.
    const int AllCities = 0;
    const int CitiesOfNewLand = 1;

    [Child("UIFrame/Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("GPList/GPScroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("GPList/TitleTodayTimes/Text")]
    CText mToday = null!;

    [Child("GPList/TitleWeekTimes/Text")]
    CText mWeek = null!;

    [Child("GPList/CostNum/Text")]
    CText mOrders = null!;

    readonly List<TreasurePanelScrollCellData> data = [];
    int cityNum;
    int newCityNum;
    int todayNum;
    int maxTodayNum;
    int weekNum;
    int maxWeekNum;

    /// <summary>How much the alliance has of the currency "alliance orders", in which it pays for hunts.</summary>
    int costNum;

    /// <summary>
    /// The number of hunts today and this week, and how many alliance orders are left to pay for more. Each hunt
    /// changes them.
    /// </summary>
    public (int, int, int) Done => (todayNum, weekNum, costNum);

    public SceneObject List => mScroll.Owner;

    static GuildFindTreSerializer? HuntTable => Tables.Get<GuildFindTreSerializer>();

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<TreasurePanelScrollCell>();
        Forward(mScroll, Hunt);
        foreach (var row in HuntTable?.GetDataByType() ?? [])
            data.Add(
                new()
                {
                    ID = row.ID,
                    Name = row.Name,
                    Range = row.RangeStr,
                    Cost = row.NeedGuildOrder,
                    Desc = row.DescStr,
                    Finds = row.Finds,
                }
            );
        mScroll.SetObjectsToFill(data);
        Refresh();
        mScroll.RefillCells();
    }

    public void OnTreasureData(TreasureHuntState state)
    {
        cityNum = state.FamousCities;
        newCityNum = state.FamousCitiesOfNewLand;
        todayNum = state.Today;
        maxTodayNum = state.MostPerDay;
        weekNum = state.Week;
        maxWeekNum = state.MostPerWeek;
        costNum = state.Orders;
        Refresh();
    }

    public void OnCountChange(HuntsAndOrders counts)
    {
        todayNum = counts.Today;
        weekNum = counts.Week;
        costNum = counts.Orders;
        Refresh();
    }

    public void ShowRights() => Refresh();

    public void Refresh()
    {
        ShowRemaining(mToday, "TreasurePanel004", todayNum, maxTodayNum); // "Left today: {0} / {1}"
        ShowRemaining(mWeek, "TreasurePanel005", weekNum, maxWeekNum); // "Left this week: {0} / {1}"
        mOrders.text = API.Text.GetUIString("UI_WarSelPanel06", costNum); // "Orders {0}"
        foreach (var hunt in data)
        {
            if (HuntTable?.GetDataByID(hunt.ID) is not { } row)
                continue;
            hunt.Done = todayNum;
            var relevantCities = row.ConditionType switch
            {
                AllCities => cityNum + newCityNum,
                CitiesOfNewLand => newCityNum,
                _ => cityNum,
            };
            hunt.Unlock = relevantCities >= row.SCiytCount;
            hunt.ObstacleKey = FindObstacle(hunt);
        }
        mScroll.RefreshCells();
    }

    /// <summary>Returns the text key of the reason why this hunt can't begin now, or null if it can.</summary>
    string? FindObstacle(TreasurePanelScrollCellData hunt) =>
        !API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD) ? AllianceRefusals.NoRight
        : todayNum >= maxTodayNum || weekNum >= maxWeekNum ? TreasureHunts.NoneLeft
        : hunt.Cost > costNum ? OrderStock.TooSmall
        : null;

    static void ShowRemaining(CText text, string key, int doneCount, int maxCount)
    {
        text.text = API.Text.GetUIString(key, maxCount - doneCount, maxCount);
        text.Color = maxCount != 0 && doneCount >= maxCount ? new Color(1, 0, 0) : Colors.White;
    }
}
