/*
 * Lists the kinds of building that the table offers for one tile. OnShow stores the position
 * before it fills the list, because Site looks up the tile from it and the cells read Site for
 * their warnings.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The list of buildings from which the alliance can choose one for a tile.</summary>
[Layout("AllianceBuildPanel")]
public sealed class AllianceBuildPanel : IPanel
{
    [Child("Frame/Mask")]
    CButton mMask = null!;

    [Child("UI/ShowList/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/ShowList/ScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    public IntVector2 Position { get; private set; }
    public Tile? Site => WorldMapManager.Instance.GetTileByDataCoord(Position.x, Position.y);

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
        Position = varStore?.Get<IntVector2>() ?? default;
        // Without a tile or without the table, the list is empty.
        mScroll.Fill(Site is { } tile ? Tables.Get<DAllianceBuildSer>()?.GetOffered(tile) ?? [] : []);
        base.OnShow(varStore);
    }
}
