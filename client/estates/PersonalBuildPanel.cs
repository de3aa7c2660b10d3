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

    const int Hidden = 1;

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
    int shownTab;

    /// <summary>A building in the list.</summary>
    /// <param name="gridLv">The level of the land.</param>
    /// <param name="castleLv">The level of the player's castle.</param>
    /// <param name="castleLevel">The castle level that the building needs in this province.</param>
    public sealed record PerCellData(DPersonalBuildInfo mPerBuildInfo, int gridLv, int castleLv, int castleLevel);

    static DPersonalBuildInfoSer? Kinds => Tables.Get<DPersonalBuildInfoSer>();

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

    /// <summary>Returns whether farms or mines can be built on the tile. In that case nothing else can.</summary>
    public bool CanBuildResource() =>
        Kinds?.GetByToggleType(FieldsTab)?.Exists(kind => kind.BuildGridType == mnResType) == true;

    void ShowToggleGroup()
    {
        foreach (var old in mToggleList)
            EngineObject.Destroy(old.Owner);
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

    public void ActiveFirstToggle()
    {
        if (mToggleList is [var first, ..])
            first.isOn = true;
        else
            RefreshHeadIconData(Kinds?.GetAllBuildConfig(), 0);
    }

    void OnToggleGroupChanged(CToggle? toggle)
    {
        if (toggle is not null)
            RefreshHeadIconData(Kinds?.GetAllBuildConfig(), toggle.ToggleIndex);
    }

    // ---------- cards

    /// <summary>Fills the current tab again, for example after the player's castle or materials have changed.</summary>
    public void RefreshHeadIconData() => RefreshHeadIconData(Kinds?.GetAllBuildConfig(), shownTab);

    public void RefreshHeadIconData(DPersonalBuildInfo[]? buildInfoArr, int toggleType)
    {
        shownTab = toggleType;
        var castle = API.Role.MainCityLevel;
        var province = Province;
        var cards = (buildInfoArr ?? [])
            .Where(kind => IsOffered(kind) && (toggleType == 0 || kind.ToggleType == toggleType))
            .Select(kind => new PerCellData(
                kind,
                mnResLv,
                castle,
                kind.GetMinLvInfo()?.GetNeededCastleLevel(province) ?? 0
            ))
            .ToList();
        cards.Sort(SortCellData);
        mNone.Owner.SetActive(cards.Count == 0);
        mScroll.SetObjectsToFill(cards);
        mScroll.RefillCells();
    }

    /// <summary>
    /// Returns whether a building is listed for this tile. It must suit the resource of the land. Buildings that need
    /// land of level 6 are left out on levels that don't suit them.
    /// </summary>
    bool IsOffered(DPersonalBuildInfo kind)
    {
        const int richLandLevel = 6;
        return kind.DontShowInTheList != Hidden
            && kind.BuildGridType == mnResType
            && !(kind.BuildGridLevel is { } levels && !levels.Contains(mnResLv) && levels.Contains(richLandLevel));
    }

    /// <summary>
    /// Sorts by the required castle level. Among buildings with the same one, those come first for which the player has
    /// more than enough of at least one material.
    /// </summary>
    static int SortCellData(PerCellData left, PerCellData right)
    {
        if ((left.mPerBuildInfo.GetMinLvInfo(), right.mPerBuildInfo.GetMinLvInfo()) is not ({ } one, { } other))
            return 0;
        return one.NeedCastleLevel != other.NeedCastleLevel
            ? one.NeedCastleLevel.CompareTo(other.NeedCastleLevel)
            : EnoughConsumeItem(one).CompareTo(EnoughConsumeItem(other));
    }

    static int EnoughConsumeItem(DPersonalBuildInfo.LvInfo level) =>
        level.ItemConsume.Exists(static item =>
            API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(item.ItemName) > item.ItemVaule
        )
            ? -1
            : 1;

    void OnSelectedBuild(DPersonalBuildInfo kind) =>
        Raise(
            CLICK_BUILD,
            new PersonalBuildUPanelSvr.Arguments(
                PersonalBuildUPanelSvr.UIType.NewBuild,
                new(mDataPosX, mDataPosY),
                mnResLv,
                Province,
                kind.CityType,
                Level: 0
            )
        );
}

/// <summary>A kind of estate that the player can build.</summary>
[Layout("PersonalBuildScrollItem")]
public sealed class PersonalBuildScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="DPersonalBuildInfo"/>.</summary>
    public const int PersonalBuildPanel_ChooseBuild = 2001;

    static readonly Color white = new(1, 1, 1);
    static readonly Color grey = new(0.45f, 0.45f, 0.45f);

    [Child("image")]
    CRawImage mImage = null!;

    [Child("BG")]
    CButton mButton = null!;

    [Child("txtBuildDesc")]
    CText mDesc = null!;

    [Child("BuildName")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
            Raise(PersonalBuildPanel_ChooseBuild, (m_data as PersonalBuildPanel.PerCellData)?.mPerBuildInfo)
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (
            value is not PersonalBuildPanel.PerCellData { mPerBuildInfo: var kind } card
            || kind.GetMinLvInfo() is not { } level
        )
            return;
        API.UITools.SetRawImage(mImage, ResourceDefine.EstatesPath, level.UITexture, "default");
        var obstacle = ObstacleOf(card, level);
        mName.text = API.Text.GetUIString(kind.Name);
        mDesc.text =
            (obstacle is null ? "" : API.Text.GetUIString("StaticsFontColorRed2", obstacle) + "\n")
            + API.Text.GetUIString(kind.BuildingDesc);
        mButton.Interactable = obstacle is null;
        mImage.Color = obstacle is null ? white : grey;
    }

    /// <summary>Returns the text that says why the player can't build it yet, or null when they can.</summary>
    static string? ObstacleOf(PersonalBuildPanel.PerCellData card, DPersonalBuildInfo.LvInfo level)
    {
        if (card.mPerBuildInfo.BuildGridLevel is [var least, ..] levels && !levels.Contains(card.gridLv))
            return API.Text.GetUIString("PersonBuilding18", least);
        if (card.castleLv < card.castleLevel)
            return API.Text.GetUIString("PersonBuilding17", card.castleLevel);
        var missing = level
            .ItemConsume.Where(static item =>
                !(API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(item.ItemName) >= item.ItemVaule)
            )
            .Select(static item =>
                API.Text.GetUIString("UI_BuyNum", item.ItemVaule, API.Text.GetNameString(item.ItemName)) + " "
            );
        return string.Concat(missing) is { Length: > 0 } all ? API.Text.GetUIString("PersonBuilding19", all) : null;
    }
}
