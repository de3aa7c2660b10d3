namespace Ordovan.GameLogic.Scene.World;

/// <summary>The picture of a city or another building. It belongs to its tile and disappears with it.</summary>
public sealed partial class MapCity
{
    /// <summary>The lowest style of the cities where players live.</summary>
    public const int PlayerStyle = 1;

    /// <summary>The style of buildings that look as usual in their province.</summary>
    public const int ProvinceStyle = -1;

    const int DepthPerRow = 9999;
    const int KeysPerRow = 99999;

    static readonly Dictionary<uint, MapCity> m_CityMap = [];

    readonly MapBuildType buildType;
    readonly Area? area;
    readonly uint key;
    TexturePicture? display;
    Tile? tile;

    MapCity(uint key, IntVector2 center, Area? area, int cityType, ushort subType, MapBuildType type, int styleID)
    {
        this.key = key;
        this.center = center;
        this.area = area;
        buildType = type;
        this.cityType = cityType;
        m_SubType = subType;
        customStyleID = styleID;
    }

    /// <summary>The tile in the middle of the building.</summary>
    public IntVector2 center { get; }
    public int cityType { get; }

    /// <summary>The kind of singularity, if the building is one.</summary>
    public ushort m_SubType { get; }

    /// <summary>
    /// The style of the building, for example the one that the owner of a city has chosen. Negative for that of the
    /// province.
    /// </summary>
    public int customStyleID { get; }
    public int level { get; private set; }
    public SceneObject? root { get; private set; }

    /// <summary>
    /// The picture, the effect and the sound of the building. Null while no picture is drawn, and always for bridges
    /// and ports.
    /// </summary>
    public ResIDMaperPair? mResPair { get; private set; }

    /// <summary>
    /// Returns the building at this place, and creates it if there is none. Returns null while there is no map.
    /// </summary>
    public static MapCity? New(int dataX, int dataY, int cityType, ushort subType, MapBuildType type, int styleID)
    {
        if (TileMap.list is not [var map, ..])
            return null;
        var area = map.mapData.GetAreaByIndex(map.mapData.GetAreaAt(dataX, dataY, filterConnectEle: true));
        var standsForArea = type is MapBuildType.MapCity or MapBuildType.IslandCity;
        if (standsForArea && area is null)
            return null;
        var center = standsForArea ? area!.center : new(dataX, dataY);
        var key = GetKey(center.x, center.y);
        if (!m_CityMap.TryGetValue(key, out var city))
            m_CityMap[key] = city = new(key, center, area, cityType, subType, type, styleID);
        return city;
    }

    /// <summary>Returns the building whose middle is on this tile, or null.</summary>
    public static MapCity? Get(int dataX, int dataY) => m_CityMap.GetValueOrDefault(GetKey(dataX, dataY));

    public static void Clear() => m_CityMap.Clear();

    /// <summary>
    /// Shows what is known about a tile that comes into view: the building whose middle is there, the holder, the
    /// treasure, and the name of rich land. A city on held land has to wait, because only the server knows how it
    /// looks.
    /// </summary>
    public static void ShowTile(Tile tile)
    {
        var map = WorldMapManager.Instance;
        var x = tile.dataX;
        var y = tile.dataY;
        if (map.WorldBuild.FindBuildingByMiddle(x, y) is { } build)
            map.mWorldCity?.ShowAgain(build);
        else if (tile.area is { type: >= AreaType.C_0 and <= AreaType.S } area && area.center == new IntVector2(x, y))
        {
            var isHeld = API.DataService.Running<WorldRegionService>()?.HolderOf(area.index) is not null;
            if (!isHeld)
                WorldMapManager.ShowBuilding(
                    x,
                    y,
                    (int)area.type,
                    subType: 0,
                    MapBuildType.MapCity,
                    level: 1,
                    ProvinceStyle
                );
        }
        if (map.WorldTile.GetTileInfo(x, y) is { HasOwnMark: true } tileInfo && map.mWorldCity is { } worldCity)
            worldCity.RefreshTile(tileInfo);
        else
            ShowLand(tile);
    }

    static uint GetKey(int x, int y) => (uint)(x + y * KeysPerRow);

    /// <summary>Draws the building at this level, unless it is above the highest that a picture can have.</summary>
    public void Draw(int level)
    {
        if (level > WorldCityLogic.SiteLevel)
            return;
        this.level = level;
        UpdateDisplayer();
    }

    public bool IsDisplaying() =>
        root is { Alive: true }
        && (buildType == MapBuildType.Crossing || display is { Alive: true, Texture: not null });

    public void Destroy()
    {
        m_CityMap.Remove(key);
        Release();
    }

    /// <summary>Draws the building if its tile is in view.</summary>
    public void UpdateDisplayer()
    {
        var map = TileMap.list[0];
        map.GetTileCoordByData(center.x, center.y, out var x, out var y);
        if (Tile.Get(x, y) is not { Visible: true } visibleTile)
            return;
        if (buildType == MapBuildType.Crossing)
        {
            MoveToTile(visibleTile);
            ShowName();
            return;
        }
        if (FindPicture(visibleTile) is not { } pair || pair == mResPair && IsDisplaying())
            return;
        if (!MapSprites.GetSheet(pair.PrefabPath).TryGetValue(pair.SpriteName, out var sprite))
            return;
        MoveToTile(visibleTile);
        mResPair = pair;
        if (display is not { Alive: true })
            display = new SceneObject("City", root!.Transform) { Layer = Regin.UILayer }.Add<TexturePicture>();
        display.Owner.Name = $"City_type_{buildType}-index_{area?.index}-dx_{center.x}-dy_{center.y}";
        const float offsetPerTile = 400;
        display.Transform.LocalPosition = new(
            -pair.Offset.X / offsetPerTile * TileMap.tileWidth,
            pair.Offset.Y / offsetPerTile * TileMap.tileHeight,
            0
        );
        display.Texture = sprite.Texture;
        display.Uv = sprite.Uv;
        display.Pivot = sprite.Pivot;
        display.Width = (int)(sprite.Area.Width * MapSprites.UnitsPerCityPixel);
        display.Height = (int)(sprite.Area.Height * MapSprites.UnitsPerCityPixel);
        display.Depth = center.x + center.y * DepthPerRow;
        visibleTile.CreateResEffect(pair.effectPrefabPath);
        ShowName();
    }

    void MoveToTile(Tile newTile)
    {
        if (!ReferenceEquals(tile, newTile))
        {
            var oldLevel = level;
            Release();
            tile = newTile;
            level = oldLevel;
            tile.onInvisibleHandler += OnTileInvisible;
        }
        root = newTile.GetCityRoot();
    }

    ResIDMaperPair? FindPicture(Tile onTile)
    {
        var kind = buildType is MapBuildType.MapCity or MapBuildType.IslandCity ? (int)area!.type : (int)buildType;
        // Villages look different in each climate. Players' cities look the same everywhere except in snow.
        var climate = area is null ? onTile.resClimate : 1 + (int)RealmPage.LookOf((Ground)area.layer);
        if (customStyleID >= PlayerStyle && climate != MapAssets.ColdClimate)
            climate = ResIDMaper.AnyClimate;
        return Find(ResIDMaper.GetBuildingId(kind, level, climate))
            ?? Find(ResIDMaper.GetBuildingId(kind, level))
            ?? Find(ResIDMaper.GetBuildingId(kind));

        ResIDMaperPair? Find(uint id)
        {
            if (customStyleID >= 0)
                return ResIDMaper.Get()?.GetResoucePairWithStyleID(id, customStyleID, m_SubType);
            return ResIDMaper.Get()?.GetResoucePairWithSubReginID(id, area?.parent ?? 0, m_SubType);
        }
    }

    void OnTileInvisible(Tile hidden) => Release();

    /// <summary>
    /// Removes the picture. The level becomes 0, so that the city is drawn again when it is next shown.
    /// </summary>
    void Release()
    {
        if (tile is not null)
            tile.onInvisibleHandler -= OnTileInvisible;
        EngineObject.Destroy(display?.Owner);
        name?.Destroy();
        ownerLine?.Destroy();
        EngineObject.Destroy(overFog);
        tile = null;
        display = null;
        name = null;
        ownerLine = null;
        root = null;
        overFog = null;
        NamesHeight = null;
        NextLineHeight = null;
        mResPair = null;
        level = 0;
    }
}
