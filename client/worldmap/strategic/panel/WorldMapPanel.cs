namespace Ordovan.GameLogic.UI;

/// <summary>
/// The whole world to drag and to look into: painted from afar, tile by tile from near. Each zoom lays it out anew round the tile
/// in the middle of the window.
/// </summary>
[Layout("WorldMapPanel")]
public sealed partial class WorldMapPanel() : IPanel("WorldMapPanel")
{
    const int FirstLevel = 2;
    /// <summary>From the whole world, which just fits between the title and the lower buttons, to single tiles.</summary>
    static readonly float[] scales = [0.052f, 0.25f, 1.1f, 2];

    [Child("Image/DragMap")] CButton mDragMapBtn = null!;
    [Child("Image/DragMap")] DragableMap mDragMap = null!;
    [Child("Image/DragMap/World")] CanvasRect mPainted = null!;
    [Child("Image/DragMap/WorldFragments")] SceneObject mWorldFragments = null!;
    [Child("Image/DragMap/ProvinceFragments")] SceneObject mProvinceFragments = null!;
    [Child("Image/DragMap/CountyFragments")] SceneObject mCountyFragments = null!;
    [Child("Left/imgPlusBg/ButtonPlus")] CButton mPlus = null!;
    [Child("Left/imgMinusBg/ButtonMinus")] CButton mMinus = null!;
    [Child("HomeButton")] CButton mHome = null!;
    [Child("close")] CButton mClose = null!;

    /// <summary>The tile at the origin of the dragged map, and the one in the middle of the window.</summary>
    IntVector2 mMapCenter, curMapCenter;
    /// <summary>What the player wants to see from near: the whole world has no room to show it in the middle.</summary>
    IntVector2 wanted;
    /// <summary>Where the map stood when it got its names.</summary>
    IntVector2 named;
    int ilevel;

    static MapTools Map => API.MapTools;
    bool FromAfar => Map.Scale <= 1;
    bool ShowsAll => ilevel == 0;

    /// <summary>0 shows the whole world, 3 single tiles.</summary>
    public int Level
    {
        get => ilevel;
        set
        {
            ilevel = Math.Clamp(value, 0, scales.Length - 1);
            ShowMapTo(scales[ilevel], wanted);
            (mMinus.Interactable, mPlus.Interactable) = (ilevel > 0, ilevel < scales.Length - 1);
            SetFilterState(FromAfar);
        }
    }

    /// <summary>A wider window shows more of the land.</summary>
    public void Fit() => Level = ilevel;

    public override void OnStart()
    {
        base.OnStart();
        mDragMap.Transform.LocalRotation = turned;
        mDragMap.SetOnMapCenterHandler = at =>
        {
            UpdateWindowCenter(at);
            if (!ShowsAll) wanted = curMapCenter;
        };
        mDragMap.Wheeled = up => ZoomBy(up > 0 ? 1 : -1);
        mDragMapBtn.Clicked.Add(OnClickMapHandler);
        mPlus.Clicked.Add(() => ZoomBy(1));
        mMinus.Clicked.Add(() => ZoomBy(-1));
        mHome.Clicked.Add(OnClickHomeHandler);
        mClose.Clicked.Add(Close);
        Map.SetParentTrans(MapLevel.WOLRD, mWorldFragments.Transform);
        Map.SetParentTrans(MapLevel.PROVINCE, mProvinceFragments.Transform);
        Map.SetParentTrans(MapLevel.COUNTY, mCountyFragments.Transform);
        StartPlaces();
        StartSide();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Map.Init();
        ShowSide();
        wanted = pixels = Beginning;
        Level = FirstLevel;
        ShowMarches();
    }

    /// <summary>Where the player looks at the land. On the hidden island this map doesn't tell where that is.</summary>
    static IntVector2 Beginning
    {
        get
        {
            const int area = 50505, middle = AreaGrid.MapSize / 2;
            var here = WorldMapManager.Instance.CurDataCoord;
            if (!RuinsBattleDataService.Hides(here.x, here.y)) return here;
            return API.Serial.GetSerializer<WorldAreaSerializer>()?.GetWorldAreaInfo(area) is { } row ? new(row.X, row.Y) : new(middle, middle);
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
        if (ilevel + steps is >= 0 and var level && level < scales.Length) Level = level;
    }

    void ShowMapTo(float scale, IntVector2 centre)
    {
        mDragMap.CanDrift = false;
        Map.HideFragments();
        Map.ClearScalePart();
        (Map.Scale, mMapCenter, wanted) = (scale, centre, centre);
        var offset = Vector2.Zero;
        Map.LimitDeltaVect(ref offset, out var place, MapTools.Widened(Map.LimitVec), mMapCenter, scale, mDragMap);
        ((CanvasRect)mDragMap.Transform).AnchoredPosition = place;

        // It lies below the pieces, so that none is missed before it arrives.
        const int middle = AreaGrid.MapSize / 2;
        mPainted.Size = new(AreaGrid.MapSize * scale);
        mPainted.AnchoredPosition = PlaceOf(new(middle, middle));
        mWorldFragments.SetActive(FromAfar);
        mProvinceFragments.SetActive(!FromAfar);
        mCountyFragments.SetActive(!FromAfar);
        ClearLabels();
        UpdateWindowCenter(place);
        PlaceAll();
    }

    /// <summary>Where a tile lies on the dragged map.</summary>
    Vector2 PlaceOf(IntVector2 tile) => new((tile.x - mMapCenter.x) * Map.Scale, (mMapCenter.y - tile.y) * Map.Scale);

    void UpdateWindowCenter(Vector2 at)
    {
        const float half = MapTools.Half45Sin * 2;
        curMapCenter = new((int)(mMapCenter.x - (at.X - at.Y) * half / Map.Scale), (int)(mMapCenter.y + (at.X + at.Y) * half / Map.Scale));
        var pieces = ShowsAll ? MapTools.AllBigFragments() : FromAfar ? Map.MapBigFragmentNumbers(curMapCenter, Map.Scale)
            : Map.MapFragmentNumbers(curMapCenter);
        var (fresh, gone) = (Map.GetNewMapFragments(pieces), Map.GetOutMapFragments(pieces));
        if (fresh.Count + gone.Count == 0)
        {
            const float noticed = 40;
            if (IntVector2.Distance(curMapCenter, named) * Map.Scale > noticed) UpdateLabels();
            return;
        }
        foreach (var piece in fresh)
            if (FromAfar) Map.CreateAreaFragmentTexture(mMapCenter, piece, MapLevel.WOLRD, ResourceDefine.AREA_BIG_SIDE_FRAGINDEX, MapTools.nBigFragment);
            else Map.CreateAreaFragmentTexture(mMapCenter, piece, MapLevel.COUNTY, ResourceDefine.AREAFRAGINDEX, MapTools.nSmallFragment);
        foreach (var piece in gone) Map.RemoveOutAreaFragment(piece);
        Map.AddOldFragments(pieces);
        UpdateLabels();
    }
}
