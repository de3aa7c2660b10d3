namespace Ordovan.GameLogic.UI;

/// <summary>A kind of building that can be built on a plot.</summary>
public sealed class ConstructCellData
{
    /// <summary>The building's position in the list.</summary>
    public int mCurIndex;

    /// <summary>The kind of building, as a <see cref="BuildType"/>.</summary>
    public int mIndex;

    /// <summary>How many buildings of this kind the city has.</summary>
    public int mCurCount;

    /// <summary>How many buildings of this kind the city can have.</summary>
    public int mMaxCount;
    public string strItemIcon = "";

    /// <summary>The text key of the building's name.</summary>
    public string strItemName = "";

    /// <summary>The text key of the building's description.</summary>
    public string mItemDes = "";
}

/// <summary>The window that lets the player choose what to build on a free plot.</summary>
[Layout("ConstructPanel")]
public sealed class ConstructPanel : IPanel
{
    /// <summary>
    /// Raised when the player confirms which building to construct. The next window shows what it needs.
    /// </summary>
    public const int SureConstruct = 10001;

    [Child("Close")]
    CButton mClose = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("SureButton")]
    CButton mSureButton = null!;

    [Child("Left/Icon")]
    CRawImage mLeftIcon = null!;

    [Child("LoopRect")]
    LoopVerticalScrollRect mRect = null!;

    readonly List<ConstructCellData> mlist = [];
    ConstructCellData? mCurrentSelect;

    public ConstructCellData? GetCurSelect() => mCurrentSelect;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mSureButton.Clicked.Add(() => Raise(SureConstruct));
        mRect.SetCellClass<ConstructCell>();
        mRect.On<ConstructCellData>(ConstructCell.OnConstructCellClick, OnSelectedBuildType);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mlist.Clear();
        if (varStore?.Get<InnerCityChunkInfo?>() is not { } plot)
            return;
        if (BuildingWindows.Data is not { } data || MainCitySceneService.Shown is not { } scene)
            return;
        foreach (var type in plot.BuildTypeList)
            if (data.GetBuildInfo(type) is { } info)
                mlist.Add(
                    new()
                    {
                        mCurIndex = mlist.Count,
                        mIndex = type,
                        mCurCount = scene.buildingHelper.GetSameBuildCount(type),
                        mMaxCount = info.MaxNum,
                        strItemName = info.BuildName,
                        strItemIcon = info.BuildIcon,
                        mItemDes = info.BuildDescribe,
                    }
                );
        mRect.SetObjectsToFill(mlist);
        if (mlist.Count > 0)
            OnSelectedBuildType(mlist[0]);
    }

    public void OnSelectedBuildType(ConstructCellData building)
    {
        mCurrentSelect = building;
        API.UITools.SetRawImage(mLeftIcon, ResourceDefine.BuildPath, building.strItemIcon);
        mDes.text =
            API.Text.GetUIString(building.mItemDes)
            + "\n\n"
            + API.Text.GetUIString("UIConstruct_Built", building.mCurCount, building.mMaxCount);
        mRect.SelectedIndex = building.mCurIndex;
        mRect.RefillCells();
    }
}

/// <summary>A kind of building that the player can choose for the plot.</summary>
[Layout("ConstructCell")]
public sealed class ConstructCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the building, with its <see cref="ConstructCellData"/>.</summary>
    public const int OnConstructCellClick = 10001;

    [Child("Icon")]
    CRawImage mItemIcon = null!;

    [Child("Icon")]
    CButton mButton = null!;

    [Child("Select")]
    CImage mSelect = null!;

    [Child("Text")]
    CText mItemName = null!;

    public override bool Selected
    {
        get => base.Selected;
        set
        {
            base.Selected = value;
            mSelect?.Owner.SetActive(value);
        }
    }

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(OnClickItem);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConstructCellData data)
            return;
        API.UITools.SetRawImage(mItemIcon, ResourceDefine.BuildPath, data.strItemIcon);
        mItemName.text = API.Text.GetUIString(data.strItemName);
        mSelect.Owner.SetActive(Selected);
    }

    public void OnClickItem() => Raise(OnConstructCellClick, m_data);
}
