namespace Ordovan.GameLogic.Scene.World;

public delegate void OnClickTileHandler(Tile? tile);

/// <summary>A handler for clicks on a marching army. It returns whether the click was meant for the army.</summary>
public delegate bool OnClickMarchArmyHandler(SceneObject march);

/// <summary>A handler that gets the x and y of a tile.</summary>
public delegate void OnNewGridHandler(int x, int y);

/// <summary>
/// The view of the world map, which draws the tiles around the camera. This file holds its data and layers,
/// <c>TileMap.Places</c> the coordinates, <c>TileMap.Blocks</c> the loading of blocks, <c>TileMap.Hand</c> the player's
/// input, <c>TileMap.Jumps</c> the camera jumps, <c>TileMap.Fog</c> the fog, and <c>TileMap.Routes</c> the routes.
/// </summary>
public sealed partial class TileMap : Component
{
    public const int TILEMAPSIZE = AreaGrid.MapSize;
    public const int MaxResLayer = 6;

    /// <summary>The width of a tile on the flat map, in units of the scene.</summary>
    public const int tileWidth = 289;

    /// <summary>The height of a tile on the flat map, in units of the scene.</summary>
    public const int tileHeight = 289;

    // The size of a block in tiles, and in units of the scene.
    public const int reginDataW = Regin.Side;
    public const int reginDataH = Regin.Side;
    public const int reginWidth = tileWidth * reginDataW;
    public const int reginHeight = tileHeight * reginDataH;

    // The map stands on its corner, and is drawn with half its height.
    public const float mapRotAngle = -45;
    public const float HeightScale = 0.5f;

    /// <summary>All existing maps. Usually there is only one, and other classes use the first.</summary>
    public static readonly List<TileMap> list = [];

    public TileMapData mapData = null!;
    public SceneObject panelRoot = null!;
    public Camera mCamera = null!;

    // The number of blocks across and up the map.
    public int regionCol;
    public int regionRow;

    readonly List<SceneObject> layers = [];
    Texture[] sheets = [];
    readonly Dictionary<string, SceneObject> customLayers = [];
    Transform UISpaceTransform = null!;
    Atlas? mTileLineAtlas;
    UIPanel mTouchPanel = null!;
    int touchMask;
    int creationFrame;
    bool isInitialized;

    static TileMap() => StaticState.OnReset(Clear);

    /// <summary>The number of shown tiles in each area.</summary>
    public Dictionary<ushort, int> curViewAreaIds { get; } = [];

    /// <summary>Called when the map has been created, and each time the player returns to it.</summary>
    public Action? OnInitFinish { get; set; }

    /// <summary>Called some frames after <see cref="RefreshView"/>, when the land in view should be complete.</summary>
    public Action? OnRefreshView { get; set; }

    /// <summary>Called when tiles have come into view.</summary>
    public Action? OnTilesShown { get; set; }

    /// <summary>Called at the end of a jump, with the tile in the middle of the view.</summary>
    public OnNewGridHandler? onJumpEnd { get; set; }

    /// <summary>
    /// Called after the camera has moved, with the tile in the middle of the view. During a jump, this is its goal.
    /// </summary>
    public OnNewGridHandler? OnRefreshHandler { get; set; }

    /// <summary>
    /// Called while the player drags the map across several tiles, with the tile in the middle of the view.
    /// </summary>
    public OnNewGridHandler? Dragged { get; set; }

    /// <summary>
    /// Called when the player holds the map still after dragging it, with the tile in the middle of the view.
    /// </summary>
    public OnNewGridHandler? DragPaused { get; set; }

    /// <summary>Called with the tile that the player has clicked.</summary>
    public OnClickTileHandler? TileClicked { get; set; }

    /// <summary>Called at the end of a drag, with the tile in the middle of the view.</summary>
    public OnClickTileHandler? DragEnded { get; set; }

    /// <summary>The handler for clicks on marches. It returns true if the click was meant for the march.</summary>
    public OnClickMarchArmyHandler? MarchClicked { get; set; }

    /// <summary>Not in use: called while the player drags the map.</summary>
    public Action? SetMousePostionHandler { get; set; }

    /// <summary>Removes everything that is left of a closed map.</summary>
    public static void Clear()
    {
        list.Clear();
        Regin.Clear();
        Tile.Clear();
        MapCity.Clear();
    }

    /// <summary>
    /// Sets the data immediately, because the server can send something about a place before the next frame.
    /// </summary>
    protected override void WhenCreated() => mapData = MapResInitManager.INSTANCE.GetTileMapData() ?? new();

    protected override void WhenStarted()
    {
        list.Add(this);
        UISpaceTransform = SceneObject.Find("UISpaceRotation")!.Transform;
        foreach (var sheet in ResIDMaper.Get()?.mPrefabDic.Keys.ToArray() ?? [])
            MapSprites.GetSheet(sheet);
        sheets =
        [
            .. (new string[] { MapSprites.Resources, MapSprites.Cities, MapSprites.Lines })
                .Select(static sheet => MapSprites.GetSheet(sheet).Values.FirstOrDefault()?.Texture)
                .OfType<Texture>(),
        ];
        MapInit();
        CameraInit();
        LoadNavMeshData();
        creationFrame = Time.Frame;
    }

    protected override void WhenEnabled() => Wakeup();

    protected override void WhenDisabled()
    {
        StopJump();
        Sleep();
    }

    protected override void WhenDestroyed()
    {
        if (list.Contains(this))
            Clear();
    }

    protected override void WhenFrame()
    {
        if (!isInitialized)
        {
            GpuUploads.KeepLoadingScreen();
            // Wait for the next frame, because creating the map takes long enough for this one.
            if (creationFrame == Time.Frame)
                return;
            isInitialized = true;
            CallSafely(nameof(OnInitFinish), OnInitFinish);
        }
        OnScreenChanged();
        UpdateControl();
        UpdateView(fource: false);
        PaintFog();
    }

    void MapInit()
    {
        regionCol = mapData.mapWidth / reginDataW;
        regionRow = mapData.mapHeight / reginDataH;
        OnScreenChanged();
        for (var i = 0; i < TileMapData.MaxTerrainLayer + MaxResLayer; i++)
            layers.Add(new($"Panel{i}_{(LayerSetting.TypeEnum)i}", panelRoot.Transform) { Layer = Regin.UILayer });
        MakeTouchPanel();
        m_WarFog = new WarFog(this);
    }

    /// <summary>Creates the plane that the rays from the camera hit.</summary>
    void MakeTouchPanel()
    {
        var (_, plane) = AddPanelWithPlane("TouchPanel", panelRoot.Transform);
        mTouchPanel = plane.GetAbove<UIPanel>()!;
        mTouchPanel.Depth = layers.Count;
        var size = new Vector3(SceneWidth, SceneHeight, 0);
        var box = plane.Add<BoxCollider>();
        box.Size = size with { Z = 1 };
        box.Center = size / 2;
        touchMask = 1 << plane.Layer;
    }

    /// <summary>Creates a panel, and in it a plane on which objects have the coordinates of the map.</summary>
    internal static (UIPanel Panel, SceneObject Plane) AddPanelWithPlane(string name, Transform parent)
    {
        var panel = new SceneObject(name, parent) { Layer = Regin.UILayer }.Add<UIPanel>();
        return (panel, AddTurnedPlane("ScaleGo", "RotGo", panel.Transform));
    }

    internal static SceneObject AddTurnedPlane(string scaledName, string turnedName, Transform parent)
    {
        var flat = new SceneObject(scaledName, parent) { Layer = Regin.UILayer };
        flat.Transform.LocalScale = new(1, HeightScale, 1);
        var plane = new SceneObject(turnedName, flat.Transform) { Layer = Regin.UILayer };
        plane.Transform.LocalAngles = new(0, 0, mapRotAngle);
        return plane;
    }

    /// <summary>Creates an object that looks upright on the plane.</summary>
    /// <param name="unitSize">The number of the plane's units in one unit of the object.</param>
    public static SceneObject AddUpright(string name, Transform parent, float unitSize = 1)
    {
        var upright = new SceneObject(name, parent);
        SetUpright(upright.Transform, unitSize);
        return upright;
    }

    /// <summary>Makes an existing object look upright on the plane.</summary>
    public static void SetUpright(Transform transform, float unitSize = 1)
    {
        transform.LocalScale = new(unitSize, unitSize / HeightScale, unitSize);
        transform.LocalAngles = new(0, 0, -mapRotAngle);
    }

    public SceneObject? GetLayer(int index) => index < layers.Count ? layers[index] : null;

    public Camera GetCamera() => mCamera;

    /// <summary>Returns a feature's own layer, on which objects have the coordinates of the map.</summary>
    /// <param name="depth">The order among the panels of the map; 0 for the next place above the land.</param>
    public SceneObject GetCustomLayer(string layerName, int depth)
    {
        if (customLayers.TryGetValue(layerName, out var layer))
            return layer;
        var (panel, plane) = AddPanelWithPlane(layerName, panelRoot.Transform);
        panel.Depth = depth < 1 ? TileMapData.MaxTerrainLayer + customLayers.Count + 1 : depth;
        customLayers[layerName] = plane;
        return plane;
    }

    /// <summary>Returns the pictures for the borders of land that nobody holds.</summary>
    public Atlas? GetLineAtlas() => mTileLineAtlas;

    public void SetLineAtlas(Atlas? atlas) => mTileLineAtlas = atlas;

    /// <summary>Counts one more visible tile of an area.</summary>
    public void PushVisibleArea(ushort areaID) => curViewAreaIds[areaID] = curViewAreaIds.GetValueOrDefault(areaID) + 1;

    /// <summary>Counts one visible tile less of an area.</summary>
    public void RemoveInVisibleArea(ushort areaID)
    {
        if (!curViewAreaIds.TryGetValue(areaID, out var count))
            return;
        if (count > 1)
            curViewAreaIds[areaID] = count - 1;
        else
            curViewAreaIds.Remove(areaID);
    }

    public IEnumerable<Tile> VisibleTiles => visibleRegions.SelectMany(static block => block.tiles);

    /// <summary>Removes the marks from all tiles in view.</summary>
    public void ResetAllTileBg()
    {
        foreach (var tile in VisibleTiles)
            tile.ResetResBg();
    }

    public void SetActive(bool bShow)
    {
        Owner.SetActive(bShow);
        m_WarFog?.SetActive(bShow);
    }

    /// <summary>Calls a handler and logs its exceptions, so that they can't stop the map.</summary>
    static void CallSafely(string what, Action? handler)
    {
        try
        {
            handler?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error(e, $"Invoke {what} callback error, info {e.Message}");
        }
    }
}
