namespace Ordovan.GameLogic.UI;

/// <summary>Whether a search can begin, or the reason why not.</summary>
public enum TreasureType
{
    None,

    /// <summary>The player's office doesn't allow them to start a search.</summary>
    Type2,

    /// <summary>The alliance has too few orders to pay for the search.</summary>
    Type3,

    /// <summary>The alliance has searched as often as it can today or this week.</summary>
    Type4,
}

/// <summary>A kind of treasure search in the list.</summary>
public sealed class TreasurePanelScrollCellData
{
    public int ID;
    public int Cost;

    /// <summary>How many searches the alliance has made today.</summary>
    public int Done;

    public string Name = "";
    public string Range = "";
    public string Desc = "";

    /// <summary>The levels of the treasures that each member gets, one for each treasure.</summary>
    public int[] Finds = [];

    public bool Unlock;
    public TreasureType mTreasureType;
}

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
    /// The number of searches today and this week, and the alliance's orders. Each search changes them.
    /// </summary>
    public (int, int, int) Done => (todayNum, weekNum, costNum);

    public SceneObject List => mScroll.Owner;

    static GuildFindTreSerializer? Searches => Tables.Get<GuildFindTreSerializer>();

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<TreasurePanelScrollCell>();
        Forward(mScroll, Hunt);
        foreach (var row in Searches?.GetDataByType() ?? [])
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
        ShowRemaining(mToday, "TreasurePanel004", todayNum, maxTodayNum);
        ShowRemaining(mWeek, "TreasurePanel005", weekNum, maxWeekNum);
        mOrders.text = API.Text.GetUIString("UI_WarSelPanel06", costNum);
        foreach (var search in data)
        {
            if (Searches?.GetDataByID(search.ID) is not { } row)
                continue;
            search.Done = todayNum;
            search.Unlock =
                row.ConditionType switch
                {
                    AllCities => cityNum + newCityNum,
                    CitiesOfNewLand => newCityNum,
                    _ => cityNum,
                } >= row.SCiytCount;
            search.mTreasureType =
                !API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD) ? TreasureType.Type2
                : todayNum >= maxTodayNum || weekNum >= maxWeekNum ? TreasureType.Type4
                : search.Cost > costNum ? TreasureType.Type3
                : TreasureType.None;
        }
        mScroll.RefreshCells();
    }

    static void ShowRemaining(CText text, string key, int done, int most)
    {
        text.text = API.Text.GetUIString(key, most - done, most);
        text.Color = most != 0 && done >= most ? new Color(1, 0, 0) : new Color(1, 1, 1);
    }
}

[Layout("TreasurePanelScrollCell")]
public sealed class TreasurePanelScrollCell : ScrollCellBase
{
    [Child("Name/Text")]
    CText mName = null!;

    [Child("Range")]
    CText mRange = null!;

    [Child("Cost")]
    CText mCost = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("BtnFun")]
    CButton mBtnFun = null!;

    public override void Init()
    {
        base.Init();
        mBtnFun.Clicked.Add(() =>
        {
            if (m_data is not TreasurePanelScrollCellData search)
                return;
            if (GetObstacle(search.mTreasureType) is { } reason)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
            else
                Raise(TreasurePanel.Hunt, search);
        });
    }

    static string? GetObstacle(TreasureType state) =>
        state switch
        {
            TreasureType.None => null,
            TreasureType.Type2 => "UIAlliance_NoRight",
            TreasureType.Type3 => "war_insufficient_amount",
            _ => "TreasurePanel_Enough",
        };

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TreasurePanelScrollCellData search)
            return;
        mName.text = API.Text.GetUIString(search.Name);
        var (least, most) = search.Finds.Length > 0 ? (search.Finds.Min(), search.Finds.Max()) : default;
        mRange.text = API.Text.GetUIString(
            search.Range,
            search.Finds.Length,
            least == most ? $"{least}" : $"{least}–{most}"
        );
        mCost.text = API.Text.GetUIString("TreasurePanel010", search.Cost);
        mDesc.text = API.Text.GetUIString(search.Desc);
        mBtnFun.Owner.SetActive(search.Unlock);
        mDesc.Owner.SetActive(!search.Unlock);
        // After a search the same button means another one at the same price, so a double-click must not pay twice.
        mBtnFun.Meaning = (search.ID, search.Done);
        mBtnFun.LooksDisabled = search.mTreasureType != TreasureType.None;
    }
}
