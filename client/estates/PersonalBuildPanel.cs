namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buildings that suit a tile, sorted into tabs. Those that the player can't build yet show the reason.
/// </summary>
[Layout("PersonalBuildPanel")]
public sealed class PersonalBuildPanel : IPanel
{
    /// <summary>Raised when the player chooses what to build, with the arguments for the next window.</summary>
    public const int CLICK_BUILD = 1001;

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
    int mnResLv;
    int mnResType;
    int mnRegionID;
    int currentTab;

    /// <summary>A building in the list.</summary>
    /// <param name="gridLv">The level of the land.</param>
    /// <param name="castleLv">The level of the player's castle.</param>
    /// <param name="castleLevel">The castle level that the building needs in this province.</param>
    public sealed record PerCellData(DPersonalBuildInfo mPerBuildInfo, int gridLv, int castleLv, int castleLevel);

    static DPersonalBuildInfoSer? BuildingTable => Tables.Get<DPersonalBuildInfoSer>();

    int Province => WorldMapManager.GetRegionProvinceId(mnRegionID);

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
        if (varStore?.Get<PersonalBuildPanelSvr.Arguments>() is not { } arguments)
            return;
        (mDataPosX, mDataPosY) = arguments.Place;
        mnResLv = arguments.LandLevel;
        mnResType = arguments.LandKind;
        mnRegionID = arguments.Area;
        ShowToggleGroup();
        ActiveFirstToggle();
    }

    // ---------- tabs

    /// <summary>Returns whether farms or mines can be built on the tile.</summary>
    public bool CanBuildResource() =>
        BuildingTable?.GetByToggleType(FieldsTab)?.Exists(kind => kind.BuildGridType == mnResType) == true;

    void ShowToggleGroup()
    {
        foreach (var oldTab in mToggleList)
            EngineObject.Destroy(oldTab.Owner);
        mToggleList.Clear();
        mToggleGroup.SetAllTogglesOff();
        var isField = CanBuildResource();
        foreach (
            var (type, key) in API.StringHelper.SplitDictToIntStr(
                API.Text.GetGameConfigString("PersonalBuildToggleType"),
                ';',
                ':'
            )
        )
        {
            if (type == FieldsTab != isField)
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
            RefreshHeadIconData(BuildingTable?.GetAllBuildConfig(), 0);
    }

    void OnToggleGroupChanged(CToggle? toggle)
    {
        if (toggle is not null)
            RefreshHeadIconData(BuildingTable?.GetAllBuildConfig(), toggle.ToggleIndex);
    }

    // ---------- cards

    /// <summary>Fills the current tab again, for example after the player's castle or materials have changed.</summary>
    public void RefreshHeadIconData() => RefreshHeadIconData(BuildingTable?.GetAllBuildConfig(), currentTab);

    /// <summary>Shows the buildings of a tab that suit the tile.</summary>
    /// <param name="toggleType">The number of the tab; 0 for all buildings.</param>
    public void RefreshHeadIconData(DPersonalBuildInfo[]? buildInfoArr, int toggleType)
    {
        currentTab = toggleType;
        var castle = API.Role.MainCityLevel;
        var province = Province;
        var rows = (buildInfoArr ?? [])
            .Where(building => IsOffered(building) && (toggleType == 0 || building.ToggleType == toggleType))
            .Select(building => new PerCellData(
                building,
                mnResLv,
                castle,
                building.GetMinLvInfo()?.GetNeededCastleLevel(province) ?? 0
            ))
            .ToList();
        rows.Sort(SortCellData);
        mNone.Owner.SetActive(rows.Count == 0);
        mScroll.Fill(rows);
    }

    /// <summary>
    /// Returns whether a building is listed for this tile. It must suit the resource of the land. Buildings that need
    /// land of level 6 are left out on levels that don't suit them.
    /// </summary>
    bool IsOffered(DPersonalBuildInfo building)
    {
        const int richLandLevel = 6;
        if (building.DontShowInTheList == TableFlag.Yes || building.BuildGridType != mnResType)
            return false;
        var levels = building.BuildGridLevel;
        return levels is null || levels.Contains(mnResLv) || !levels.Contains(richLandLevel);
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
        level.ItemConsume.Exists(static item =>
            API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item.ItemName) > item.ItemVaule
        )
            ? -1
            : 1;

    void OnSelectedBuild(DPersonalBuildInfo building) =>
        Raise(
            CLICK_BUILD,
            new PersonalBuildUPanelSvr.Arguments(
                PersonalBuildUPanelSvr.UIType.NewBuild,
                new(mDataPosX, mDataPosY),
                mnResLv,
                Province,
                building.CityType,
                Level: 0
            )
        );
}
