using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The player's holdings with filters and sorting, and a second tab with the income and consumption of each resource.
/// </summary>
[Layout("PlayerResInfoPanel")]
public sealed partial class PlayerResInfoPanel : IPanel
{
    /// <summary>The tabs of this window.</summary>
    public enum InitShowType
    {
        None = -1,

        /// <summary>The list of the player's holdings.</summary>
        ShowLandInfo = 0,

        /// <summary>
        /// The income and consumption of each resource. Players can open this tab, but no button opens the window with
        /// it.
        /// </summary>
        ShowHarvestInfo = 1,
    }

    /// <summary>The column by which the holdings are sorted.</summary>
    public enum eSortType
    {
        None,
        Type,
        Level,
        State,
    }

    /// <summary>The saved setting with the filters, such as "1,0,1,".</summary>
    public const string PlayerResToggleValue = "PlayerResToggleValue";

    static readonly Color selectedArrowColor = new(1, 0.85f, 0.4f);
    static readonly Color otherArrowColor = new(0.6f, 0.6f, 0.6f);

    [Child("Window/Close")]
    CButton mClose = null!;

    [Child("Window/Tabs/Land")]
    CButton mBtnLand = null!;

    [Child("Window/Tabs/Land/Selected")]
    SceneObject mLandSelected = null!;

    [Child("Window/Tabs/Harvest")]
    CButton mBtnRes = null!;

    [Child("Window/Tabs/Harvest/Selected")]
    SceneObject mHarvestSelected = null!;

    [Child("Window/LandPart")]
    SceneObject mLandPart = null!;

    [Child("Window/HarvestPart")]
    SceneObject mHarvestPart = null!;

    [Child("Window/LandPart/All")]
    CButton mBtnAllChoose = null!;

    [Child("Window/LandPart/All/Mark")]
    SceneObject mChooseSelect = null!;

    [Child("Window/LandPart/Kinds/{0}", From = 0, To = MAX_RES_SUMS - 1)]
    CToggle[] mToggleArray = null!;

    [Child("Window/LandPart/Kinds/{0}/Count", From = 0, To = MAX_RES_SUMS - 1)]
    CText[] mlbSumsArray = null!;

    [Child("Window/LandPart/Sort/{0}", From = 1, To = 3)]
    CButton[] mSortButtons = null!;

    [Child("Window/LandPart/Sort/{0}/Arrow", From = 1, To = 3)]
    CImage[] mSortImages = null!;

    [Child("Window/LandPart/Sort/{0}/Selected", From = 1, To = 3)]
    SceneObject[] mSortSelected = null!;

    [Child("Window/LandPart/Scroll")]
    LoopVerticalScrollRect mResRect = null!;

    [Child("Window/LandPart/None")]
    SceneObject mNone = null!;

    /// <summary>The heading for consumption, hidden if nothing is consumed.</summary>
    [Child("Window/HarvestPart/Heads/5")]
    SceneObject mUsedHead = null!;

    [Child("Window/HarvestPart/Scroll")]
    LoopVerticalScrollRect mHarverstRect = null!;

    readonly List<LandresInfo> mAllShowLandresList = [];
    bool mblChooseAll = true;

    /// <summary>
    /// Whether the holdings are sorted in the normal direction. Another click on the column reverses it.
    /// </summary>
    bool mSortFlag = true;

    eSortType mSortType;

    /// <summary>
    /// Whether the next click on each column sorts in the normal direction. The first click sorts in reverse.
    /// </summary>
    readonly bool[] isNormalNext = new bool[3];

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(static () => API.UIService.Close<PlayerResInfoPanelService>());
        mBtnLand.Clicked.Add(() => ShowResInfoPart(isShow: true));
        mBtnRes.Clicked.Add(() => ShowResInfoPart(isShow: false));
        mBtnAllChoose.Clicked.Add(OnClickAllChooseHandler);
        mChooseSelect.SetActive(true);
        foreach (var toggle in mToggleArray)
            toggle.onValueChanged.Add(OnToggleValueChange);
        for (var i = 0; i < mSortButtons.Length; i++)
        {
            var sort = (eSortType)(i + 1);
            mSortButtons[i].Clicked.Add(() => OnClickSortButton(sort));
        }
        mHarverstRect.SetCellClass<ResHarvestInfoCell>();
        mResRect.SetCellClass<PlayerResInfoCell>();
        Forward(mResRect, CLICK_Coord_Item, CLCIK_Coord_Server);
        Forward(mResRect, CLICK_Abandon_Item, CLICK_Abandon_Server);
        Forward(mResRect, CLICK_Goback_Item, CLICK_Goback_Server);
        Forward(mResRect, CLCIK_Upgrade_Item, CLCIK_Upgrade_Server);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<PlayerResInfoPanelService.Arguments>() is not { Tab: var tab })
            return;
        if (tab is InitShowType.ShowLandInfo or InitShowType.ShowHarvestInfo)
            ShowResInfoPart(tab == InitShowType.ShowLandInfo);
        else
            LogHelper.LogError("type is error!!!! tempShowType:", tab);
    }

    /// <summary>Switches between the two tabs.</summary>
    /// <param name="isShow">Whether to show the holdings, and not the income.</param>
    public void ShowResInfoPart(bool isShow)
    {
        mLandPart.SetActive(isShow);
        mLandSelected.SetActive(isShow);
        mHarvestPart.SetActive(!isShow);
        mHarvestSelected.SetActive(!isShow);
    }

    public void InitHarvestData(List<ResourceInfo>? resList)
    {
        mUsedHead.SetActive(resList?.Exists(static resource => resource.mHourConsume != 0) == true);
        mHarverstRect.SetObjectsToFill(new List<ResourceInfo>(resList ?? []));
        mHarverstRect.RefreshCells();
    }

    // ---------- filters, which are saved

    /// <summary>Restores the saved filters.</summary>
    public void ShowResGridByLocal()
    {
        var savedFilters = Prefs.Get(PlayerResToggleValue, "");
        var parts = savedFilters.Split(',');
        // Ignore a saved value with too few entries: it comes from an older version.
        if (savedFilters.Length == 0 || parts.Length >= MAX_RES_SUMS)
            for (var i = 0; i < MAX_RES_SUMS; i++)
                mToggleArray[i].Set(savedFilters.Length == 0 || parts[i] == "1");
        ShowResGridByToggle();
    }

    void OnToggleValueChange(CToggle toggle)
    {
        ShowResGridByToggle();
        Prefs.Set(PlayerResToggleValue, string.Concat(mToggleArray.Select(static kind => kind.isOn ? "1," : "0,")));
        Prefs.Save();
    }

    void OnClickAllChooseHandler()
    {
        var selectAll = !mblChooseAll;
        foreach (var toggle in mToggleArray)
            toggle.isOn = selectAll;
    }

    /// <summary>Lists the holdings of the kinds that are switched on.</summary>
    public void ShowResGridByToggle()
    {
        mblChooseAll = Array.TrueForAll(mToggleArray, static kind => kind.isOn);
        mChooseSelect.SetActive(mblChooseAll);
        mAllShowLandresList.Clear();
        for (var kind = 0; kind < MAX_RES_SUMS; kind++)
            if (mToggleArray[kind].isOn)
                mAllShowLandresList.AddRange(mResDataDic[kind]);
        SortByType(mSortFlag, mSortType);
        ShowSorted();
    }

    void ShowSorted()
    {
        mResRect.SetObjectsToFill(new List<LandresInfo>(mAllShowLandresList));
        // Keep the scroll position, unless the list has become too short for it.
        if (mResRect.itemTypeStart < mAllShowLandresList.Count)
            mResRect.RefreshCells();
        else
            mResRect.RefillCells();
        mNone.SetActive(mAllShowLandresList.Count == 0);
    }

    // ---------- order

    /// <summary>Sorts by a column. Another click on the same column reverses the list.</summary>
    void OnClickSortButton(eSortType type)
    {
        for (var i = 0; i < mSortButtons.Length; i++)
        {
            var isSelected = i + 1 == (int)type;
            mSortSelected[i].SetActive(isSelected);
            mSortImages[i].Color = isSelected ? selectedArrowColor : otherArrowColor;
        }
        SortByType(isNormalNext[(int)type - 1], type);
        ShowSorted();
        mResRect.GoTo(0);
    }

    /// <summary>Sorts the list, and turns the arrow of the column.</summary>
    /// <param name="bFlag">Whether the order is the normal one, and not reversed.</param>
    public void SortByType(bool bFlag, eSortType sortType)
    {
        mSortFlag = bFlag;
        mSortType = sortType;
        if (sortType == eSortType.None)
            return;
        List<LandresInfo> sorted = [.. Sort(mAllShowLandresList, sortType, bFlag)];
        mAllShowLandresList.Clear();
        mAllShowLandresList.AddRange(sorted);
        isNormalNext[(int)sortType - 1] = !bFlag;
        mSortImages[(int)sortType - 1].Transform.LocalRotation = bFlag
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);
    }

    /// <summary>
    /// Sorts holdings by a column. In the normal order by state, holdings without a countdown come first, and among
    /// them those that can be upgraded.
    /// </summary>
    static IEnumerable<LandresInfo> Sort(List<LandresInfo> holdings, eSortType column, bool isNormalOrder)
    {
        var direction = isNormalOrder ? 1 : -1;
        return column switch
        {
            eSortType.Level => holdings.OrderBy(holding => -direction * holding.mLevel),
            eSortType.Type => holdings
                .OrderBy(holding => direction * (int)holding.mInfoType)
                .ThenByDescending(static holding => holding.mLevel),
            _ => holdings
                .OrderBy(holding => direction * GetRunningTime(holding.mDelayedTime))
                .ThenBy(holding => direction * GetRunningTime(holding.mAbandonTime))
                .ThenBy(holding => direction * GetRunningTime(holding.mFinishTime))
                .ThenBy(holding => direction * GetRunningTime(holding.mUpradeTime))
                .ThenBy(holding => direction * (holding.mbCanUpgrade ? 0 : 1))
                .ThenBy(holding => -direction * holding.mLevel),
        };

        // A countdown that has ended counts as none, although its time is still stored.
        static long GetRunningTime(long time) => time > GameTime.GetServerTimestamp ? time : 0;
    }
}
