namespace Ordovan.GameLogic.UI;

/// <summary>The list of buildings that can stand on a tile.</summary>
[Layout("AllianceBuildPanel")]
public sealed class AllianceBuildPanel : IPanel
{
    [Child("Frame/Mask")]
    CButton mMask = null!;

    [Child("UI/ShowList/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/ShowList/ScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    public IntVector2 Place { get; private set; }
    public Tile? Site => WorldMapManager.Instance.GetTileByDataCoord(Place.x, Place.y);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<AllianceBuildLoopScrollItem>();
        Forward(mScroll, AllianceBuildLoopScrollItem.AllianceBuildPanel_ChooseBuild);
    }

    public override void OnShow(VarStore? varStore)
    {
        Place = varStore?.Get<IntVector2>() ?? default;
        mScroll.SetObjectsToFill(Site is { } tile ? AllianceBuildPanelService.KindsFor(tile) : []);
        mScroll.RefillCells();
        base.OnShow(varStore);
    }
}

/// <summary>A kind of building that the alliance can build.</summary>
[Layout("AllianceBuildLoopScrollItem")]
public sealed class AllianceBuildLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the building, with its <see cref="DAllianceBuildInfo"/>.</summary>
    public const int AllianceBuildPanel_ChooseBuild = 2001;

    [Child("BG")]
    CButton mButton = null!;

    [Child("image")]
    CRawImage mImage = null!;

    [Child("View/Land")]
    CRawImage mLand = null!;

    [Child("BuildName")]
    CText mName = null!;

    [Child("txtBuildDesc")]
    CText mDesc = null!;

    [Child("txtWarn")]
    CText mWarn = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(AllianceBuildPanel_ChooseBuild, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DAllianceBuildInfo kind)
            return;
        AllianceBuildPanelService.Show(kind, mImage, mLand);
        mName.text = API.Text.GetUIString(kind.Name);
        mDesc.text = API.Text.GetUIString(kind.Desc);
        mWarn.text = AllianceBuildPanelService.IsSuitableLand(kind, Helper.GUI.GetPanel<AllianceBuildPanel>()?.Site)
            ? ""
            : API.Text.GetStringPlus(kind.NeedRes);
    }
}
