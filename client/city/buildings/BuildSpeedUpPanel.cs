namespace Ordovan.GameLogic.UI;

/// <summary>The work on a building.</summary>
/// <param name="Name">The text key for the building's name.</param>
/// <param name="Level">The building's current level.</param>
/// <param name="End">The time at which the work will be finished, in server time.</param>
public sealed record BuildingWork(string Name, int Level, long End, int TotalSeconds, int Plot);

/// <summary>
/// The window that shows how long the work on a building still takes, and lets the player shorten it. It also checks
/// the price and asks the player to confirm, so that its service only has to send the order.
/// </summary>
[Layout("BuildSpeedUpPanel")]
public sealed class BuildSpeedUpPanel : IPanel, IFollowsPurse
{
    /// <summary>
    /// The event for an option that costs silver. Values: the option, and the seconds that are left after it.
    /// </summary>
    public const int OnItemSpeedUp = 10001;

    /// <summary>Raised when the player finishes the work for free.</summary>
    public const int OnFreeSpeedUp = 10002;

    /// <summary>The event for a card. Values: its item ID, and the seconds that are left after it.</summary>
    public const int OnUseCard = 10003;

    /// <summary>The seconds that are left after an option which finishes the work.</summary>
    const long NothingLeft = 0;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("TileInfo/Name")]
    CText mBuildName = null!;

    /// <summary>The remaining time.</summary>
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

    /// <summary>The time at which the work will be finished, in server time.</summary>
    long mTimer;

    /// <summary>The duration of the whole work in seconds.</summary>
    int mCostTimer;

    /// <summary>The plot of the building.</summary>
    int mBuildID;

    /// <summary>The price of finishing immediately that the list shows, or -1 before it has been filled.</summary>
    int shownPrice = -1;

    /// <summary>
    /// The list of options. Their buttons are blocked together, because they all shorten the same work.
    /// </summary>
    public SceneObject Options => mScrollRect.Owner;

    long SecondsLeft => Math.Max(0, mTimer - GameTime.GetServerTimestamp);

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
        mScrollRect.On<BuildSpeedUpInfo>(SpeedUpItemCell.OnSpeedUpItemCellClick, OnOptionClick);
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
        if (ListOptions(BuildSpeedUpInfo.Silver) is { Count: > 0 } silverOptions)
        {
            options.Add(AddImmediately());
            foreach (var card in ListOptions(BuildSpeedUpInfo.Card))
            {
                var count = MaterialInfoService.Count(card.ConfigID);
                if (count <= 0)
                    continue;
                card.UpdateCount(count);
                options.Add(card);
            }
            options.AddRange(silverOptions);
        }
        mScrollRect.Fill(options);
    }

    /// <param name="type"><see cref="BuildSpeedUpInfo.Silver"/> or <see cref="BuildSpeedUpInfo.Card"/>.</param>
    static List<BuildSpeedUpInfo> ListOptions(int type) =>
        [.. BuildingWindows.Data?.GetBuildSpeedUpDic(type)?.Values ?? Enumerable.Empty<BuildSpeedUpInfo>()];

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

    void OnTimerCount(long secondsLeft)
    {
        mCostTime.text = secondsLeft > 0 ? Countdown.Write(secondsLeft) : "";
        mSlider.Value = mCostTimer < 1 ? 0 : 1 - (float)secondsLeft / mCostTimer;
        mFreeBtn.LooksDisabled = !BuildingWindows.CanFinishForFree(secondsLeft);
        if (shownPrice >= 0 && GetPrice(secondsLeft) != shownPrice && mScrollRect.ObjectData is { Count: > 0 })
            mScrollRect.FreshSingleItem(AddImmediately(), idx: 0);
    }

    static int GetPrice(long secondsLeft) => BuildingRules.PriceOfFinishing(secondsLeft, API.Text.GetGameConfigString);

    /// <summary>Returns the option to finish immediately, with its current price.</summary>
    BuildSpeedUpInfo AddImmediately()
    {
        shownPrice = GetPrice(SecondsLeft);
        var text =
            shownPrice > 0
                ? API.Text.GetUIString("UIImmediatelyDes", shownPrice)
                : API.Text.GetUIString("UISpeedUp_FreeEnd", Wording.Duration(BuildingWindows.FreeTime));
        return new(QuickWork.AtOnce, shownPrice, API.Text.GetUIString("UIImmediately"), text, count: 1);
    }

    void OnOptionClick(BuildSpeedUpInfo option)
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(mBuildID) is not { } building)
            return;
        var title = API.Text.GetUIString(option.OptionTitle);
        if (building.SecondsLeft < 1)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UISpeedUpOver"), okCall: _ => Close());
        else if (BuildingWindows.CanFinishForFree(building.SecondsLeft))
        {
            if (option.ID == QuickWork.AtOnce)
                Free();
            else
                AskPlayer("UISpeedUpFree", Free);
        }
        else if (option.Type == BuildSpeedUpInfo.Card)
            AskPlayer(
                "UISpeedUpCost01", // "Use an hourglass: {0}?"
                () => Raise(OnUseCard, option.ConfigID, SecondsAfter(option, building)),
                title
            );
        else
            BuyTime(option, building);

        void Free() => Raise(OnFreeSpeedUp);
    }

    /// <summary>Asks the player whether to pay silver for an option, if they have enough.</summary>
    void BuyTime(BuildSpeedUpInfo option, SBuildingInfo building)
    {
        if (CapitalService.OwnSilver < option.Cost)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(Currencies.TooLittleSilver));
            return;
        }
        if (option.ID == QuickWork.AtOnce)
        {
            AskPlayer("UIImmediatelyDes", () => Raise(OnItemSpeedUp, QuickWork.AtOnce, NothingLeft), option.Cost);
            return;
        }
        AskPlayer("UISpeedUpCost", Confirm, option.Cost, API.Text.GetUIString(option.OptionTitle));

        // Ask once more if the option would shorten the work by more than what is left.
        void Confirm()
        {
            var secondsAfter = SecondsAfter(option, building);
            if (secondsAfter < 0)
                AskPlayer("UISpeedUpOutTime", () => Raise(OnItemSpeedUp, option.ID, NothingLeft));
            else
                Raise(OnItemSpeedUp, option.ID, secondsAfter);
        }
    }

    /// <summary>
    /// Returns how long the work still takes after an option. Negative if the option is longer than the remaining time.
    /// </summary>
    static long SecondsAfter(BuildSpeedUpInfo option, SBuildingInfo building) => building.SecondsLeft - option.Time;

    /// <summary>
    /// Asks the player to confirm. The question closes if the end of the work changes, or if finishing has become free.
    /// </summary>
    void AskPlayer(string key, Action onConfirm, params ReadOnlySpan<object?> values) =>
        SingleRequest.Ask(
            "UISpeedUp",
            API.Text.GetUIString(key, values),
            () =>
                (
                    BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.EndTime,
                    BuildingWindows.CanFinishForFree(SecondsLeft)
                ),
            onConfirm
        );
}
