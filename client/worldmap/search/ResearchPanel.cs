namespace Ordovan.GameLogic.UI;

/// <summary>The window of the search for land, with the filters on the left and the results on the right.</summary>
[Layout("ResearchPanel")]
public sealed class ResearchPanel : IPanel
{
    /// <summary>Raised when the player wants to go to the next tile that nobody holds.</summary>
    public const int NextFree = 10006;

    /// <summary>Raised with the <see cref="ResItem"/> when the player wants to go to a tile of the results.</summary>
    public const int Go = 20002;

    const int AroundCity = 0;
    const int AroundView = 1;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("Selecte/Tabs")]
    CToggleGroup mTabs = null!;

    [Child("Selecte/Tabs/{0}", From = 1, To = 4)]
    SceneObject[] mTabButtons = null!;

    [Child("Selecte/Scroll")]
    LoopHorizontalScrollRect mKinds = null!;

    [Child("Selecte/Levels")]
    CToggleGroup mLevels = null!;

    [Child("Selecte/Levels/{0}", From = 1, To = 10)]
    SceneObject[] mLevelButtons = null!;

    [Child("Selecte/Filter")]
    CToggleGroup mFilter = null!;

    [Child("Selecte/ContainEnemy")]
    CToggle mContainEnemy = null!;

    [Child("Selecte/ResDesc")]
    CText mResDesc = null!;

    [Child("Selecte/OnceButton")]
    CButton mNextFree = null!;

    [Child("List/Scroll")]
    LoopVerticalScrollRect mFound = null!;

    [Child("List/None")]
    SceneObject mNone = null!;

    /// <summary>
    /// The kinds of land by group. The groups are the tabs: resources, gold, land that gives a bonus, and land that
    /// unlocks soldiers.
    /// </summary>
    readonly ILookup<int, DResourceSearchInfo> kindsByGroup = (
        Tables.Get<DResourceSearchSer>()?.mArrays ?? []
    ).ToLookup(static kind => kind.ShowType);

    List<DResourceSearchInfo> kinds = [];
    ResearchDataSvr? search;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mNextFree.Clicked.Add(() => Raise(NextFree));
        mKinds.SetCellClass<ResearchScrollItem>();
        mKinds.On<DResourceSearchInfo>(ResearchScrollItem.Chosen, kind =>
        {
            mKinds.SelectedIndex = kinds.IndexOf(kind);
            mKinds.RefreshCells();
            ShowLevels();
            Search();
        });
        // Hide the tabs for which the world has no land.
        for (var i = 0; i < mTabButtons.Length; i++)
            mTabButtons[i].SetActive(kindsByGroup.Contains(i + 1));
        mTabs.OnNotifyToggleOnEvent.Add(_ =>
        {
            if (search is null || mTabs.GetSelectedIndex() is not [var group, ..])
                return;
            ShowKinds(group, search.mResType);
            ShowLevels();
            Search();
        });
        mLevels.OnNotifyToggleOnEvent.Add(_ => Search());
        mFilter.OnNotifyToggleOnEvent.Add(_ => Search());
        mContainEnemy.onValueChanged.Add(_ => Search());
        mFound.SetCellClass<ResearchSubViewScrollItem>();
        Forward(mFound, Go);
        mFound.onFillChangedEvent.Add(LoadMore);
    }

    /// <summary>Shows the last search, or starts with the given land.</summary>
    /// <param name="group">The group to start with. Ignored if the world has no such land.</param>
    /// <param name="type">The kind of land to start with; 0 for that of the last search.</param>
    public void Begin(ResearchDataSvr data, int group, int type)
    {
        if (type == 0)
            type = data.mResType;
        if (!kindsByGroup.Contains(group))
            group = kindsByGroup.FirstOrDefault(land => land.Any(kind => kind.ResType == type))?.Key
                ?? kindsByGroup.Select(static land => land.Key).DefaultIfEmpty().Min();
        mTabs.SelectedIndex(group);
        ShowKinds(group, type);
        ShowLevels(data.mLevel);
        mFilter.SelectedIndex(data.IsAroundView ? AroundView : AroundCity);
        search = data;
        Search();
    }

    /// <summary>Searches again after a reconnect, because the results are lost.</summary>
    public void Resume(ResearchDataSvr data)
    {
        if (search is null || search == data)
            return;
        search = data;
        Search();
    }

    void ShowKinds(int group, int type)
    {
        kinds = [.. kindsByGroup[group]];
        mKinds.SelectedIndex = Math.Max(0, kinds.FindIndex(kind => kind.ResType == type));
        mKinds.SetObjectsToFill(kinds);
        // Four kinds are visible at a time, so scroll until the selected one is the last of them.
        const int visibleBefore = 3;
        mKinds.GoTo(mKinds.SelectedIndex - visibleBefore);
    }

    /// <summary>Shows the levels that this kind of land has. The selected one stays if possible.</summary>
    /// <param name="selected">The level to select; 0 for the current one.</param>
    void ShowLevels(int selected = 0)
    {
        if (kinds.ElementAtOrDefault(mKinds.SelectedIndex) is not { LevelRange: { Count: > 0 } range })
            return;
        if (selected == 0 && mLevels.GetSelectedIndex() is [var current, ..])
            selected = current;
        for (var i = 0; i < mLevelButtons.Length; i++)
            mLevelButtons[i].SetActive(range.Contains(i + 1));
        mLevels.SelectedIndex(range.MinBy(level => Math.Abs(level - selected)));
    }

    void Search()
    {
        if (search is null || kinds.ElementAtOrDefault(mKinds.SelectedIndex) is not { ResType: var type })
            return;
        if (mLevels.GetSelectedIndex() is not [var level, ..] || mFilter.GetSelectedIndex() is not [var center, ..])
            return;
        search.Search(type, level, center == AroundView);
        if (Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(type, level) is { } land)
            mResDesc.text = Wording.Labelled(
                Wording.Level(API.Text.GetUIString(land.Remark), level),
                LandGain.GetText(land)
            );
        mFound.GoTo(ShowResults());
    }

    /// <summary>Fills the list, and searches farther away if it would be empty.</summary>
    /// <returns>The row of the tile that the player went to last; -1 if the list doesn't contain it.</returns>
    int ShowResults()
    {
        var land = GetListedTiles();
        if (land.Count == 0 && search!.SearchMore())
            land = GetListedTiles();
        mNone.SetActive(land.Count == 0);
        var currentRow = search!.CurrentIndex < 0 ? -1 : land.IndexOf(search.Found[search.CurrentIndex]);
        mFound.SelectedIndex = currentRow;
        mFound.SetObjectsToFill(land);
        return currentRow;
    }

    /// <summary>Returns the results, without the land of strangers unless the player wants to see it.</summary>
    List<ResItem> GetListedTiles() =>
        mContainEnemy.isOn ? search!.Found : search!.Found.FindAll(static tile => !IsForeign(tile));

    static bool IsForeign(ResItem tile) =>
        !tile.IsFree
        && tile.playerName != API.Role.Name
        && (tile.allianceName.Length == 0 || tile.allianceName != API.Role.GuildName);

    /// <summary>Loads more results when the end of the list comes into view.</summary>
    void LoadMore()
    {
        if (
            search is not null
            && mFound.itemTypeEnd >= mFound.totalCount
            && mFound.totalCount > 0
            && search.SearchMore()
        )
            ShowResults();
    }

    /// <summary>Updates the list after the server has sent who holds the land.</summary>
    public void FreshScrollData()
    {
        if (search is not null)
            ShowResults();
        mFound.RefreshCells();
    }
}
