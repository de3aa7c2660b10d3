namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buildings that suit a tile, sorted into tabs. Those that the player can't build yet show the reason. A click on
/// another one opens <see cref="PersonalBuildUPanel"/>, where the player builds it.
/// </summary>
[Layout("PersonalBuildPanel")]
public sealed class PersonalBuildPanel : IPanel
{
    /// <summary>Raised when the player chooses what to build, with the arguments for the next window.</summary>
    public const int CLICK_BUILD = 1001;

    const int AllTabs = 0;

    /// <summary>The tab with farms and mines.</summary>
    const int FieldsTab = 4;

    [Child("Frame/Mask")]
    CButton mMask = null!;

    [Child("UI/ShowList/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/ShowList/ScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UI/ShowList/None")]
    CText mNone = null!;

    [Child("UI/ToggleGroup")]
    CToggleGroup mToggleGroup = null!;

    [Child("UI/TabPrefab")]
    CToggle mTab = null!;

    readonly List<CToggle> mToggleList = [];
    int mDataPosX;
    int mDataPosY;
    int currentTab;

    /// <summary>A building in the list.</summary>
    /// <param name="gridLv">The level of the land.</param>
    /// <param name="castleLv">The level of the player's castle.</param>
    public sealed record PerCellData(DPersonalBuildInfo mPerBuildInfo, int gridLv, int castleLv, int province);

    static DPersonalBuildInfoSer? BuildingTable => Tables.Get<DPersonalBuildInfoSer>();

    Tile? Site => WorldMapManager.Instance.GetTileByDataCoord(mDataPosX, mDataPosY);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mTab.Owner.SetActive(false);
        mScroll.SetCellClass<PersonalBuildScrollItem>();
        mScroll.On<DPersonalBuildInfo>(PersonalBuildScrollItem.PersonalBuildPanel_ChooseBuild, OnSelectedBuild);
        mToggleGroup.OnNotifyToggleOnEvent.Add(OnToggleGroupChanged);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        (mDataPosX, mDataPosY) = varStore?.Get<IntVector2>() ?? default;
        ShowToggleGroup();
        ActiveFirstToggle();
    }

    // ---------- tabs

    /// <summary>Returns whether farms or mines can be built on the tile.</summary>
    public bool CanBuildResource() =>
        Site is { } tile && BuildingTable?.GetByToggleType(FieldsTab)?.Exists(kind => kind.IsOfferedOn(tile)) == true;

    void ShowToggleGroup()
    {
        foreach (var oldTab in mToggleList)
            EngineObject.Destroy(oldTab.Owner);
        mToggleList.Clear();
        mToggleGroup.SetAllTogglesOff();
        var isField = CanBuildResource();
        var tabs = API.Text.GetGameConfigString("PersonalBuildToggleType");
        foreach (var (type, key) in API.StringHelper.SplitDictToIntStr(tabs, ';', ':'))
        {
            // Where farms, mines and the like are possible, show only their tab. Elsewhere, show all other tabs.
            var isFieldsTab = type == FieldsTab;
            if (isFieldsTab != isField)
                continue;
            var tab = EngineObject.Copy(mTab.Owner, mToggleGroup.Transform).Get<CToggle>()!;
            tab.Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(key);
            tab.SetToogleIndex(type);
            tab.group = mToggleGroup;
            tab.Owner.SetActive(true);
            mToggleList.Add(tab);
        }
    }

    /// <summary>Selects the first tab. If there are no tabs, shows all buildings.</summary>
    public void ActiveFirstToggle()
    {
        if (mToggleList is [var firstTab, ..])
            firstTab.isOn = true;
        else
            ShowTab(AllTabs);
    }

    void OnToggleGroupChanged(CToggle? toggle)
    {
        if (toggle is not null)
            ShowTab(toggle.ToggleIndex);
    }

    void ShowTab(int type)
    {
        currentTab = type;
        RefreshHeadIconData();
    }

    // ---------- cards

    /// <summary>Fills the current tab again, for example after the player's castle or materials have changed.</summary>
    public void RefreshHeadIconData() => RefreshHeadIconData(BuildingTable?.GetAllBuildConfig() ?? [], currentTab);

    /// <summary>Shows the buildings of a tab that suit the tile.</summary>
    /// <param name="toggleType">The number of the tab, or <see cref="AllTabs"/>.</param>
    void RefreshHeadIconData(DPersonalBuildInfo[] buildInfoArr, int toggleType)
    {
        var rows = new List<PerCellData>();
        if (Site is { } tile)
        {
            var province = WorldMapManager.ProvinceOf(tile.areaID);
            rows.AddRange(
                buildInfoArr
                    .Where(kind => kind.IsOfferedOn(tile))
                    .Where(kind => toggleType == AllTabs || kind.ToggleType == toggleType)
                    .Select(kind => new PerCellData(kind, tile.resLevel, API.Role.MainCityLevel, province))
            );
        }
        rows.Sort(SortCellData);
        mNone.Owner.SetActive(rows.Count == 0);
        mScroll.Fill(rows);
    }

    /// <summary>
    /// Sorts by the required castle level. Among buildings with the same one, those come first for which the player has
    /// more than enough of at least one material.
    /// </summary>
    static int SortCellData(PerCellData first, PerCellData second)
    {
        var firstLevel = first.mPerBuildInfo.GetMinLvInfo();
        var secondLevel = second.mPerBuildInfo.GetMinLvInfo();
        if (firstLevel is null || secondLevel is null)
            return 0;
        return firstLevel.NeedCastleLevel != secondLevel.NeedCastleLevel
            ? firstLevel.NeedCastleLevel.CompareTo(secondLevel.NeedCastleLevel)
            : EnoughConsumeItem(firstLevel).CompareTo(EnoughConsumeItem(secondLevel));
    }

    /// <summary>
    /// Returns -1 if the player owns more than enough of at least one of the materials, otherwise 1. Lower numbers come
    /// first in the list.
    /// </summary>
    static int EnoughConsumeItem(DPersonalBuildInfo.LvInfo level) =>
        level.ItemConsume.Exists(static item => MaterialInfoService.Count(item.ItemName) > item.ItemVaule) ? -1 : 1;

    void OnSelectedBuild(DPersonalBuildInfo kind) =>
        Raise(
            CLICK_BUILD,
            new PersonalBuildUPanelSvr.Arguments(new(mDataPosX, mDataPosY), (CityType)kind.CityType, IsNew: true)
        );
}
