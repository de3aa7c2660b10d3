namespace Ordovan.GameLogic.UI;

/// <summary>
/// The map of the whole world, which the player can drag and zoom. It is painted from far away, and shows each tile
/// from near. Each zoom lays it out again around the tile in the middle of the window.
/// </summary>
[Layout("WorldMapPanel")]
public sealed partial class WorldMapPanel : IPanel
{
    const int FirstLevel = 2;

    /// <summary>
    /// The scale of each zoom level, from the whole world, which just fits between the title and the lower buttons, to
    /// single tiles.
    /// </summary>
    static readonly float[] scales = [0.052f, 0.25f, 1.1f, 2];

    [Child("Image/DragMap")]
    CButton mDragMapBtn = null!;

    [Child("Image/DragMap")]
    DragableMap mDragMap = null!;

    [Child("Image/DragMap/World")]
    CanvasRect mPainted = null!;

    [Child("Image/DragMap/WorldFragments")]
    SceneObject mWorldFragments = null!;

    [Child("Image/DragMap/ProvinceFragments")]
    SceneObject mProvinceFragments = null!;

    [Child("Image/DragMap/CountyFragments")]
    SceneObject mCountyFragments = null!;

    [Child("Left/imgPlusBg/ButtonPlus")]
    CButton mPlus = null!;

    [Child("Left/imgMinusBg/ButtonMinus")]
    CButton mMinus = null!;

    [Child("HomeButton")]
    CButton mHome = null!;

    [Child("close")]
    CButton mClose = null!;

    /// <summary>The tile at the origin of the dragged map.</summary>
    IntVector2 originTile;

    /// <summary>The tile in the middle of the window.</summary>
    IntVector2 middleTile;

    /// <summary>
    /// The tile to show when the player zooms in. It is kept here, because it can't be in the middle while the whole
    /// world is shown.
    /// </summary>
    IntVector2 zoomTile;

    /// <summary>The middle of the map when its names were updated last.</summary>
    IntVector2 labelledTile;

    int level;

    static MapTools Map => API.MapTools;
    bool IsZoomedOut => Map.Scale <= 1;
    bool ShowsWholeWorld => level == 0;

    /// <summary>The zoom level: 0 shows the whole world, 3 single tiles.</summary>
    public int Level
    {
        get => level;
        set
        {
            level = Math.Clamp(value, 0, scales.Length - 1);
            ShowMapTo(scales[level], zoomTile);
            mMinus.Interactable = level > 0;
            mPlus.Interactable = level < scales.Length - 1;
            SetFilterState(IsZoomedOut);
        }
    }

    /// <summary>Lays the map out again after the size of the window has changed.</summary>
    public void Fit() => Level = level;

    public override void OnStart()
    {
        base.OnStart();
        mDragMap.Transform.LocalRotation = turned;
        mDragMap.SetOnMapCenterHandler = position =>
        {
            UpdateWindowCenter(position);
            if (!ShowsWholeWorld)
                zoomTile = middleTile;
        };
        mDragMap.Wheeled = up => ZoomBy(up > 0 ? 1 : -1);
        mDragMapBtn.Clicked.Add(OnClickMapHandler);
        mPlus.Clicked.Add(() => ZoomBy(1));
        mMinus.Clicked.Add(() => ZoomBy(-1));
        mHome.Clicked.Add(OnClickHomeHandler);
        mClose.Clicked.Add(Close);
        Map.SetLayerParent(MapLevel.WOLRD, mWorldFragments.Transform);
        Map.SetLayerParent(MapLevel.PROVINCE, mProvinceFragments.Transform);
        Map.SetLayerParent(MapLevel.COUNTY, mCountyFragments.Transform);
        StartPlaces();
        StartSide();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Map.Init();
        ShowSide();
        flagTile = FirstTile;
        zoomTile = flagTile;
        Level = FirstLevel;
        ShowMarches();
    }

    /// <summary>
    /// The tile at which the map opens: the one in the middle of the player's view, or a fixed tile elsewhere while the
    /// view shows a secret place on the island.
    /// </summary>
    static IntVector2 FirstTile
    {
        get
        {
            const int fallbackArea = 50505;
            const int middle = AreaGrid.MapSize / 2;
            var viewMiddle = WorldMapManager.Instance.CurDataCoord;
            if (!Island.IsHidden(viewMiddle.x, viewMiddle.y))
                return viewMiddle;
            return Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(fallbackArea) is { } row
                ? new(row.X, row.Y)
                : new(middle, middle);
        }
    }

    public override void OnHide()
    {
        HideSide();
        MapPoolManager.INSTANCE.ClearPool();
        Map.Clear();
        ClearMarchPaths();
        ClearLabels();
        base.OnHide();
    }

    void ZoomBy(int steps)
    {
        var newLevel = level + steps;
        if (newLevel >= 0 && newLevel < scales.Length)
            Level = newLevel;
    }

    void ShowMapTo(float scale, IntVector2 centre)
    {
        mDragMap.CanDrift = false;
        Map.HidePieces();
        Map.ForgetPieces();
        Map.Scale = scale;
        originTile = centre;
        zoomTile = centre;
        var offset = Vector2.Zero;
        Map.LimitOffset(
            ref offset,
            out var position,
            MapTools.EnlargeForScreen(Map.FilledWindow),
            originTile,
            scale,
            mDragMap
        );
        ((CanvasRect)mDragMap.Transform).AnchoredPosition = position;

        // The painted world is below the pieces, so that there are no gaps until they have loaded.
        const int middle = AreaGrid.MapSize / 2;
        mPainted.Size = new(AreaGrid.MapSize * scale);
        mPainted.AnchoredPosition = GetPosition(new(middle, middle));
        mWorldFragments.SetActive(IsZoomedOut);
        mProvinceFragments.SetActive(!IsZoomedOut);
        mCountyFragments.SetActive(!IsZoomedOut);
        ClearLabels();
        UpdateWindowCenter(position);
        PlaceMarks();
    }

    /// <summary>Returns the position of a tile on the dragged map.</summary>
    Vector2 GetPosition(IntVector2 tile) =>
        new((tile.x - originTile.x) * Map.Scale, (originTile.y - tile.y) * Map.Scale);

    /// <summary>Loads the pieces that have come into view, and removes those that have left it.</summary>
    void UpdateWindowCenter(Vector2 position)
    {
        middleTile = Map.GetMiddleTile(originTile, position);
        List<int> pieces;
        if (ShowsWholeWorld)
            pieces = MapTools.GetAllLargePieces();
        else if (IsZoomedOut)
            pieces = Map.GetLargePieces(middleTile, Map.Scale);
        else
            pieces = Map.GetSmallPieces(middleTile);
        var newPieces = Map.GetNewPieces(pieces);
        var oldPieces = Map.GetPiecesOutOfView(pieces);
        if (newPieces.Count + oldPieces.Count == 0)
        {
            const float updateDistance = 40;
            if (IntVector2.Distance(middleTile, labelledTile) * Map.Scale > updateDistance)
                UpdateLabels();
            return;
        }
        foreach (var piece in newPieces)
            Map.ShowPiece(originTile, piece, IsZoomedOut ? MapLevel.WOLRD : MapLevel.COUNTY);
        foreach (var piece in oldPieces)
            Map.RemovePiece(piece);
        Map.ShownPieces = pieces;
        UpdateLabels();
    }
}
