/*
 * Lists the kinds of treasure search from a config table and shows which of them can begin, along
 * with the searches left and the alliance orders. OnStart builds one row object per table entry;
 * OnTreasureData and OnCountChange then copy server state into the fields. Both end in Refresh,
 * which recalculates the same row objects in place and redraws the cells. A click in a cell is
 * forwarded as Hunt, and the counts change only when new data is passed in.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window in which officers let the alliance search for treasures.</summary>
[Layout("TreasurePanel")]
public sealed class TreasurePanel : IPanel, IFollowsRights
{
    /// <summary>Raised with the kind of search that was clicked.</summary>
    public const int Hunt = 1001;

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
    int costNum;

    /// <summary>
    /// The number of searches today and this week, and how many alliance orders are left to pay for more. Each search
    /// changes them.
    /// </summary>
    public (int, int, int) Done => (todayNum, weekNum, costNum);

    public SceneObject List => mScroll.Owner;

    static GuildFindTreSerializer? SearchTable => Tables.Get<GuildFindTreSerializer>();

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<TreasurePanelScrollCell>();
        Forward(mScroll, Hunt);
        foreach (var row in SearchTable?.GetDataByType() ?? [])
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
        // Must come before RefillCells, because new rows still have Unlock false and mTreasureType
        // None until Refresh works them out.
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

    /// <summary>
    /// Leaves the limits and city numbers as the last OnTreasureData set them, so it relies on that
    /// call having come first.
    /// </summary>
    public void OnCountChange(TreasureHuntCounts counts)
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
        foreach (var search in data)
        {
            if (SearchTable?.GetDataByID(search.ID) is not { } row)
                continue;
            // The cell makes this count part of its button's meaning, so a new count marks the
            // next click as a new search.
            search.Done = todayNum;
            // With cityNum 3 and newCityNum 2, the three cases give 5, 2 and 3.
            var relevantCities = row.ConditionType switch
            {
                AllCities => cityNum + newCityNum,
                CitiesOfNewLand => newCityNum,
                _ => cityNum,
            };
            search.Unlock = relevantCities >= row.SCiytCount;
            search.mTreasureType = GetState(search);
        }
        mScroll.RefreshCells();
    }

    /// <summary>Returns whether this search can begin, or the reason why not.</summary>
    TreasureType GetState(TreasurePanelScrollCellData search)
    {
        // The order decides which single reason is shown: a missing right hides a reached limit,
        // which hides a lack of orders.
        if (!API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
            return TreasureType.Type2;
        // Before the first OnTreasureData both limits are 0, so 0 >= 0 holds and no search can
        // begin yet.
        if (todayNum >= maxTodayNum || weekNum >= maxWeekNum)
            return TreasureType.Type4;
        // A price equal to the orders left is still affordable.
        return search.Cost > costNum ? TreasureType.Type3 : TreasureType.None;
    }

    static void ShowRemaining(CText text, string key, int doneCount, int maxCount)
    {
        text.text = API.Text.GetUIString(key, maxCount - doneCount, maxCount);
        // A limit of 0 stays white, so the counters aren't red before the data arrives; 5 of 5
        // done is red.
        text.Color = maxCount != 0 && doneCount >= maxCount ? new Color(1, 0, 0) : new Color(1, 1, 1);
    }
}
