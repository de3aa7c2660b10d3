namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A tile of a loaded block: its ground, and what lies and stands on it. The block draws it together with its
/// neighbours. Cities and labels are attached to its containers.
/// </summary>
public sealed partial class Tile
{
    /// <summary>The colours of marks.</summary>
    public enum AdsSpriteColorType
    {
        /// <summary>Not in use: the tile has no mark.</summary>
        None = -2,
        white = -1,
        green,
        red,
        blue,
        lightBlue,
        orange,
        yellow,

        /// <summary>The yellow for a selected place of three by three tiles.</summary>
        yellow3X3,

        /// <summary>Not in use: a light yellow.</summary>
        BIGYELLOW,

        /// <summary>Not in use: grey.</summary>
        gray,
    }

    const int tileCoordHash = 9999;

    static readonly Stack<Tile> freeTiles = [];
    static readonly Dictionary<int, Tile> allocateTiles = [];

    /// <summary>Whether each place shows its resource. This is kept when the tile itself is unloaded.</summary>
    static readonly Dictionary<int, bool> s_VisibleMap = [];

    /// <summary>Called with the resource, its level and the tile when a tile gets the picture of a resource.</summary>
    public static Action<int, int, Tile>? resVisibleCallback;

    SceneObject? cityDisplay;
    SceneObject? cityInfoDisplay;
    Color markColor;
    float markSize = 1;

    /// <summary>The key of the tile in dictionaries, which is calculated from its coordinates.</summary>
    public int key;

    /// <summary>The block to which the tile belongs.</summary>
    public Regin regin = null!;
    public TileMap map = null!;

    // The position on the flat map, in units of the scene.
    public int tileWorldX;
    public int tileWorldY;

    // The coordinates as on the server, counted from the top.
    public int dataX;
    public int dataY;

    // The coordinates in the view, counted from the bottom.
    public int tileCoordX;
    public int tileCoordY;

    /// <summary>The natural resource of the tile, as in <see cref="RealmPage.Resources"/>.</summary>
    public ushort res;

    int NaturalResource => RealmPage.KindIn(res);
    int NaturalLevel => RealmPage.LevelIn(res);

    /// <summary>The id of the tile's area; 0 for tiles without one, such as rivers.</summary>
    public ushort areaID;

    /// <summary>The id of the area for border lines; 0 where no border is drawn.</summary>
    public ushort filterAreaID;

    /// <summary>Not in use: the variant of the resource's picture. Always 0.</summary>
    public ushort resSubType;

    /// <summary>The tile's area, or null for tiles without one, such as rivers.</summary>
    public Area? area;

    /// <summary>
    /// The area that decides about the tile's fog and visibility: its own or, for a river, that of the land around it.
    /// </summary>
    Area? landArea;

    /// <summary>The terrain: 4 bits for each layer, which say which corners it covers.</summary>
    public ulong combinNumbers;

    // The resource that the tile shows. A treasure can replace the natural one.
    public int resId;
    public int resLevel;

    /// <summary>The climate, counted from 1: a <see cref="Climate"/> plus 1. 0 for a tile without a resource.</summary>
    public int resClimate;

    /// <summary>Not in use: the style of the resource's picture. Always 0.</summary>
    public int resStyle;

    /// <summary>The key of the tile's picture, made of what the tile shows, its level and its climate.</summary>
    public uint commbinResID;

    /// <summary>The id of the sound for a click on the tile; empty for the usual sound.</summary>
    public string soundPath = "";

    /// <summary>The path of the effect on the tile; empty for none.</summary>
    public string effectPrefabPath = "";

    /// <summary>Called when the tile leaves the view.</summary>
    public Action<Tile>? onInvisibleHandler;

    public bool Visible { get; private set; }

    /// <summary>The name of the mark on the tile, which shows for example its owner. Empty for none.</summary>
    public string Mark { get; private set; } = "";

    /// <summary>Whether the resource is shown. A building on the tile hides it.</summary>
    public bool resVisible { get; private set; } = true;
    public ResIDMaperPair? Picture { get; private set; }
    public Vector3 localPostion => new(tileWorldX, tileWorldY, 0);

    /// <summary>Returns a tile object for this place, which may have been in use elsewhere before.</summary>
    public static Tile Allocate(int dataX, int dataY, TileMap map)
    {
        if (!freeTiles.TryPop(out var tile))
            tile = new();
        tile.dataX = dataX;
        tile.dataY = dataY;
        map.GetTileCoordByData(dataX, dataY, out tile.tileCoordX, out tile.tileCoordY);
        tile.key = GetKey(tile.tileCoordX, tile.tileCoordY);
        allocateTiles[tile.key] = tile;
        return tile;
    }

    /// <summary>Hides a tile, and keeps its object to be used again elsewhere.</summary>
    public static void Free(Tile tile)
    {
        tile.SetInvisible();
        tile.resId = 0;
        tile.resLevel = 0;
        tile.resClimate = 0;
        tile.combinNumbers = 0;
        tile.Picture = null;
        tile.soundPath = "";
        tile.effectPrefabPath = "";
        tile.area = null;
        tile.landArea = null;
        tile.Mark = "";
        tile.resVisible = true;
        allocateTiles.Remove(tile.key);
        freeTiles.Push(tile);
    }

    /// <summary>Returns the tile at a tile coordinate; null while its block isn't loaded.</summary>
    public static Tile? Get(int tileCoordX, int tileCoordY) =>
        allocateTiles.GetValueOrDefault(GetKey(tileCoordX, tileCoordY));

    public static void Clear()
    {
        freeTiles.Clear();
        allocateTiles.Clear();
        s_VisibleMap.Clear();
        resVisibleCallback = null;
        ClearEffects();
    }

    static int GetKey(int x, int y) => x + tileCoordHash * y;

    public void SetVisible()
    {
        if (Visible)
            return;
        Visible = true;
        areaID = map.mapData.GetAreaAt(dataX, dataY, filterConnectEle: true);
        if (areaID == Realm.River)
            areaID = 0;
        area = map.mapData.GetAreaByIndex(areaID);
        filterAreaID = area is null || area.type == AreaType.J ? (ushort)0 : areaID;
        map.PushVisibleArea(areaID);
        landArea = area ?? map.mapData.GetLandArea(new(dataX, dataY));
        landArea?.visiblePoints.TryAdd(key, new(tileCoordX, tileCoordY));
        if (res == 0)
            return;
        resLevel = NaturalLevel;
        resClimate = 1 + (int)RealmPage.ClimateIn(res);
        resId = NaturalResource;
        if (s_VisibleMap.TryGetValue(key, out var isResourceVisible))
            resVisible = isResourceVisible;
        NewRes();
    }

    public void SetInvisible()
    {
        if (!Visible)
            return;
        Visible = false;
        map.RemoveInVisibleArea(areaID);
        landArea?.visiblePoints.Remove(key);
        try
        {
            onInvisibleHandler?.Invoke(this);
        }
        catch (Exception e)
        {
            Log.Error(e, $"Invoke tile invisible callback error! error info : {e.Message}");
        }
        FreeResEffect();
        ShowName(text: "");
    }

    /// <summary>
    /// Shows the resource on a tile again after the building on it has been removed. If the tile isn't loaded, it will
    /// show the resource as soon as it is.
    /// </summary>
    public static void ShowResourceAgain(int tileCoordX, int tileCoordY)
    {
        s_VisibleMap.Remove(GetKey(tileCoordX, tileCoordY));
        Get(tileCoordX, tileCoordY)?.SetResVisible(true);
    }

    /// <summary>Shows or hides the resource on the tile. This also holds after the tile has been out of view.</summary>
    public void SetResVisible(bool value)
    {
        s_VisibleMap[key] = value;
        if (resVisible == value)
            return;
        resVisible = value;
        if (effectPrefabPath != "")
            CreateResEffect(value ? effectPrefabPath : "");
        if (landName is { Alive: true })
            landName.Owner.SetActive(value && landName.Text != "");
        regin.OnThingsChanged();
    }

    /// <summary>Shows another resource instead of the map's own.</summary>
    public void ReplaceRes(int resId, int resLevel)
    {
        if (this.resId == resId && this.resLevel == resLevel)
            return;
        FreeResEffect();
        this.resId = resId;
        this.resLevel = resLevel;
        NewRes();
        regin.OnThingsChanged();
    }

    /// <summary>Shows the map's own resource again.</summary>
    public void ResetRes() => ReplaceRes(NaturalResource, NaturalLevel);

    /// <summary>Finds the picture, sound and effect of the tile's resource. The block draws the picture.</summary>
    public void NewRes()
    {
        commbinResID = ResIDMaper.GetId(resId, resLevel, resClimate);
        Picture = ResIDMaper.Get()?.GetResoucePairWithStyleID(commbinResID, resStyle, resSubType);
        soundPath = Picture?.soundPath ?? "";
        effectPrefabPath = Picture?.effectPrefabPath ?? "";
        CreateResEffect(resVisible ? effectPrefabPath : "");
        try
        {
            resVisibleCallback?.Invoke(resId, resLevel, this);
        }
        catch (Exception e)
        {
            Log.Error(e, $"Invoke resVisibleCallback  error! error info : {e.Message}");
        }
    }

    /// <summary>Returns the terrain that counts as the tile's ground, usually the one that covers most of it.</summary>
    public LayerSetting.TypeEnum GetTerrainType() => (LayerSetting.TypeEnum)RealmPage.TopOf(combinNumbers);

    /// <summary>
    /// Sets the mark on the tile, for example that of its owner or of a selection. An empty name removes it.
    /// </summary>
    /// <param name="size">The side length in tiles.</param>
    public void SetMark(string name, Color color, float size = 1)
    {
        if (Mark == name && markColor == color && markSize == size)
            return;
        Mark = name;
        markColor = color;
        markSize = size;
        regin.OnMarksChanged();
    }

    /// <summary>Removes the mark from the tile.</summary>
    public void ResetResBg() => SetMark(name: "", color: default);

    internal void PaintMark(BlockPictures pictures, Atlas atlas)
    {
        if (Mark == "" || atlas.Find(Mark) is not { } item)
            return;
        var x = tileWorldX - regin.Origin.X;
        var y = tileWorldY - regin.Origin.Y;
        pictures.AddFlat(
            atlas,
            item,
            x,
            y,
            TileMap.tileWidth * markSize,
            TileMap.tileHeight * markSize,
            markColor.ToColor32()
        );
    }

    internal void NotifyAllocated()
    {
        LaunchObjectEventListener.Ins.Send(LaunchEventDefine.TileAllocate, VarStores.Of(this));
    }

    // ---------- containers

    public SceneObject GetCityRoot()
    {
        cityDisplay = PlaceContainer(cityDisplay);
        cityDisplay.Transform.Rotation = Quaternion.Identity;
        cityDisplay.Name = $"CityRoot_{dataX}_{dataY}";
        return cityDisplay;
    }

    public SceneObject GetCityInfoRoot()
    {
        cityInfoDisplay = PlaceContainer(cityInfoDisplay, LayerSetting.Names);
        cityInfoDisplay.Transform.Rotation = Quaternion.Identity;
        cityInfoDisplay.Name = "CityRootInfo";
        return cityInfoDisplay;
    }

    /// <summary>
    /// Places a container at the tile, and creates it if necessary. It is upright and has its true height on the
    /// slanted map.
    /// </summary>
    SceneObject PlaceContainer(SceneObject? container, int layer = LayerSetting.Labels)
    {
        var parent = regin.GetReginLayer(layer)!;
        if (container is not { Alive: true })
            container = new("", parent) { Layer = Regin.UILayer };
        else if (!ReferenceEquals(container.Transform.Parent, parent))
            container.Transform.SetParent(parent, keepWorld: false);
        container.Transform.LocalPosition = localPostion;
        container.Transform.LocalScale = new(1, 1 / TileMap.HeightScale, 1);
        return container;
    }
}
