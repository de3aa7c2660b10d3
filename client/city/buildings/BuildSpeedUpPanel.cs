namespace Ordovan.GameLogic.UI;

/// <summary>The work on a building.</summary>
/// <param name="Name">The text key for the building's name.</param>
/// <param name="Level">The building's current level.</param>
/// <param name="End">When the work will be finished, in server time.</param>
public sealed record BuildingWork(string Name, int Level, long End, int TotalSeconds, int Plot);

/// <summary>The window that shows how long the work on a building still takes, and all ways to shorten it.</summary>
[Layout("BuildSpeedUpPanel")]
public sealed class BuildSpeedUpPanel : IPanel, IFollowsPurse
{
    /// <summary>
    /// The event for an option that costs silver. Values: the option, and the seconds that are left after it.
    /// </summary>
    public const int OnItemSpeedUp = 10001;

    public const int OnFreeSpeedUp = 10002;

    /// <summary>The event for a card. Values: its item ID, and the seconds that are left after it.</summary>
    public const int OnUseCard = 10003;

    const int Card = 1;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("TileInfo/Name")]
    CText mBuildName = null!;

    [Child("TileInfo/LeftTime")]
    CText mCostTime = null!;

    [Child("TileInfo/Slider")]
    Slider mSlider = null!;

    [Child("TileInfo/Slider/BackgroundMark")]
    SceneObject mMarkFree = null!;

    [Child("TileInfo/CImageGray")]
    CButton mFreeBtn = null!;

    [Child("LoopRect")]
    LoopVerticalScrollRect mScrollRect = null!;

    long mTimer;
    int mCostTimer;
    int mBuildID;
    int shownPrice = -1;

    /// <summary>The list with all buttons. They are blocked together, because they all shorten the same work.</summary>
    public SceneObject Options => mScrollRect.Owner;

    long Left => Math.Max(0, mTimer - GameTime.GetServerTimestamp);

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mFreeBtn.Clicked.Add(() =>
        {
            if (mFreeBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(
                    API.Text.GetUIString("UISpeedUp_FreeEnd", Wording.Duration(BuildingWindows.FreeTime))
                );
            else
                Raise(OnFreeSpeedUp);
        });
        mScrollRect.SetCellClass<SpeedUpItemCell>();
        mScrollRect.On<BuildSpeedUpInfo>(SpeedUpItemCell.OnSpeedUpItemCellClick, Choose);
    }

    public override void OnShow(VarStore? varStore)
    {
        FreshPanel(varStore?.Get<BuildingWork>());
        Refresh();
        base.OnShow(varStore);
    }

    /// <param name="work">If it is null, the window stays as it is.</param>
    public void FreshPanel(BuildingWork? work)
    {
        if (work is null)
            return;
        mBuildName.text = $"{API.Text.GetUIString(work.Name)}   {work.Level} » {work.Level + 1}";
        mTimer = work.End;
        mCostTimer = work.TotalSeconds;
        mBuildID = work.Plot;
        SetFreeInfo();
        Countdown.Start(mCostTime, mTimer, Close, OnTimerCount);
    }

    /// <summary>
    /// Lists the options: finishing immediately, then the player's cards, then fixed steps for silver.
    /// </summary>
    public void Refresh()
    {
        var options = new List<BuildSpeedUpInfo>();
        if (
            BuildingWindows.Data is { } data
            && data.GetBuildSpeedUpDic(SpeedUpItemCell.Silver) is { Count: > 0 } silver
        )
        {
            options.Add(AddImmediately());
            foreach (var card in data.GetBuildSpeedUpDic(Card)?.Values ?? Enumerable.Empty<BuildSpeedUpInfo>())
                if (
                    API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(card.ConfigID) is > 0 and var count
                )
                {
                    card.UpdateCount(count);
                    options.Add(card);
                }
            options.AddRange(silver.Values);
        }
        mScrollRect.SetObjectsToFill(options);
        mScrollRect.RefillCells();
    }

    /// <summary>Marks the end of the progress bar where finishing costs nothing.</summary>
    void SetFreeInfo()
    {
        if (mCostTimer < 1 || mMarkFree.Transform is not CanvasRect mark)
            return;
        mark.AnchorMin = new(1 - Math.Clamp((float)BuildingWindows.FreeTime / mCostTimer, 0, 1), 0);
        mark.AnchorMax = Vector2.One;
        mark.OffsetMin = Vector2.Zero;
        mark.OffsetMax = Vector2.Zero;
    }

    void OnTimerCount(long left)
    {
        mCostTime.text = left > 0 ? Countdown.Write(left) : "";
        mSlider.Value = mCostTimer < 1 ? 0 : 1 - (float)left / mCostTimer;
        mFreeBtn.LooksDisabled = left > BuildingWindows.FreeTime;
        if (shownPrice >= 0 && Price(left) != shownPrice && mScrollRect.ObjectData is { Count: > 0 })
            mScrollRect.FreshSingleItem(AddImmediately(), 0);
    }

    /// <summary>
    /// Returns the price of finishing immediately. The last part of the work is free, so it isn't paid for.
    /// </summary>
    static int Price(long left) =>
        Prices.SilverForWaiting(left - BuildingWindows.FreeTime, Setting("QuickPerMinute"), Setting("SpeedUpMaxCost"));

    static int Setting(string key) => Tolerant.Int(API.Text.GetGameConfigString(key));

    BuildSpeedUpInfo AddImmediately()
    {
        shownPrice = Price(Left);
        var text =
            shownPrice > 0
                ? API.Text.GetUIString("UIImmediatelyDes", shownPrice)
                : API.Text.GetUIString("UISpeedUp_FreeEnd", Wording.Duration(BuildingWindows.FreeTime));
        return new(QuickWork.AtOnce, shownPrice, API.Text.GetUIString("UIImmediately"), text, 1);
    }

    void Choose(BuildSpeedUpInfo row)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is not { } building)
            return;
        var left = mTimer - GameTime.GetServerTimestamp;
        var title = API.Text.GetUIString(row.OptionTitle);
        if (building.Timer < 1)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UISpeedUpOver"), okCall: _ => Close());
        else if (left <= BuildingWindows.FreeTime)
        {
            if (row.ID == QuickWork.AtOnce)
                Free();
            else
                Ask("UISpeedUpFree", Free);
        }
        else if (row.Type == Card)
            Ask("UISpeedUpCost01", () => Raise(OnUseCard, row.ConfigID, left - row.Time), title);
        else if (row.Type != SpeedUpItemCell.Silver)
            return;
        else if ((API.DataService.Get<CapitalService>()?.Silver ?? 0) < row.Cost)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UISpeedUpLessMoney"));
        else if (row.ID == QuickWork.AtOnce)
            Ask("UIImmediatelyDes", () => Raise(OnItemSpeedUp, QuickWork.AtOnce, 0L), row.Cost);
        else
            Ask(
                "UISpeedUpCost",
                () =>
                {
                    if (row.Time > building.Timer)
                        Ask("UISpeedUpOutTime", () => Raise(OnItemSpeedUp, row.ID, 0L));
                    else
                        Raise(OnItemSpeedUp, row.ID, left - row.Time);
                },
                row.Cost,
                title
            );

        void Free() => Raise(OnFreeSpeedUp);
    }

    /// <summary>
    /// Asks the player to confirm. The question closes if the end of the work changes, or if finishing has become free.
    /// </summary>
    void Ask(string key, Action yes, params ReadOnlySpan<object?> values) =>
        Spending.Ask(
            API.Text.GetUIString(key, values),
            () => (BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.mTimer, Left <= BuildingWindows.FreeTime),
            yes
        );
}
