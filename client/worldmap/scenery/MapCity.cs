namespace Ordovan.GameLogic.Scene.World;

/// <summary>The picture of a city or another building. It belongs to its tile and disappears with it.</summary>
public sealed class MapCity
{
    /// <summary>The lowest style of the cities where players live.</summary>
    public const int PlayerStyle = 1;

    const float LineHeight = 36;
    const float CrossingNamesHeight = -200;
    const int DepthPerRow = 9999;
    const int KeysPerRow = 99999;
    const int m_MaxLevel = 10;

    static readonly Dictionary<uint, MapCity> m_CityMap = [];

    readonly MapBuildType buildType;
    readonly Area? area;
    readonly uint key;
    TexturePicture? display;
    MapLine? name;
    MapLine? ownerLine;
    Tile? tile;

    MapCity(
        uint key,
        IntVector2 center,
        Area? area,
        int cityType,
        ushort subType,
        MapBuildType type,
        int subRegionID,
        int styleID
    )
    {
        this.key = key;
        this.center = center;
        this.area = area;
        buildType = type;
        this.cityType = cityType;
        m_SubType = subType;
        customSubRegionID = subRegionID;
        customStyleID = styleID;
    }

    /// <summary>The tile in the middle of the building.</summary>
    public IntVector2 center { get; }
    public int cityType { get; }

    /// <summary>The kind of singularity, if the building is one.</summary>
    public ushort m_SubType { get; }

    /// <summary>
    /// Not in use: the province whose style the building has. It is always -1, which stands for the building's own
    /// province.
    /// </summary>
    public int customSubRegionID { get; }

    /// <summary>
    /// The style of the building, for example the one that the owner of a city has chosen. Negative for that of the
    /// province.
    /// </summary>
    public int customStyleID { get; }
    public int level { get; private set; }
    public SceneObject? root { get; private set; }
    SceneObject? overFog;

    /// <summary>
    /// The height at which the building's names begin, relative to its middle. Null while nothing is drawn.
    /// </summary>
    public float? NamesHeight { get; private set; }

    /// <summary>The height of the next free line below the building's names. Null while nothing is drawn.</summary>
    public float? NextLineHeight { get; private set; }

    /// <summary>
    /// The picture, the effect and the sound of the building. Null while no picture is drawn, and always for bridges
    /// and ports.
    /// </summary>
    public ResIDMaperPair? mResPair { get; private set; }

    /// <summary>
    /// Returns the building at this place, and creates it if there is none. Returns null while there is no map.
    /// </summary>
    public static MapCity? New(
        int dataX,
        int dataY,
        int cityType,
        ushort subType,
        MapBuildType type,
        int subRegionID,
        int styleID
    )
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
            m_CityMap[key] = city = new(key, center, area, cityType, subType, type, subRegionID, styleID);
        return city;
    }

    /// <summary>Returns the building whose middle is on this tile, or null. The type has no effect.</summary>
    public static MapCity? Get(int dataX, int dataY, MapBuildType type) =>
        m_CityMap.GetValueOrDefault(GetKey(dataX, dataY));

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
            var isHeld = API.DataService.Running<WorldRegionService>()?.GetRegion(area.index) is not null;
            if (!isHeld)
                WorldMapManager.CreatCity(
                    x,
                    y,
                    (int)area.type,
                    0,
                    MapBuildType.MapCity,
                    nLevel: 1,
                    region: -1,
                    style: -1
                );
        }
        if (map.WorldTile.GetTileInfo(x, y) is { HasOwnMark: true } tileInfo && map.mWorldCity is { } worldCity)
            worldCity.RefreshTile(tileInfo);
        else
            ShowLand(tile);
    }

    /// <summary>
    /// Shows the name of rich land. If only alliances can hold such land, the alliance's short name comes first.
    /// </summary>
    public static void ShowLand(Tile tile)
    {
        if (
            tile.resId <= 0
            || Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(tile.resId, tile.resLevel)
                is not { bShowTag: true } land
        )
            return;
        var name =
            API.Setting.WorldSceneName && !IsInTutorial
                ? Wording.Level(API.Text.GetUIString(land.Remark), tile.resLevel)
                : "";
        if (
            name.Length > 0
            && land.IsForAlliances
            && WorldMapManager.Instance.WorldTile.GetTileInfo(tile.dataX, tile.dataY)
                is { AllianceShort.Length: > 0 } tileInfo
        )
            name =
                tileInfo.PlayerName != API.Role.Name && Island.IsHidden(tile.dataX, tile.dataY)
                    ? API.Text.GetUIString("UI_QuestionMask")
                    : $"[{tileInfo.AllianceShort}] {name}";
        tile.ShowName(name);
    }

    /// <summary>
    /// Whether the player is in the tutorial. Names are hidden then, because they would distract from it.
    /// </summary>
    static bool IsInTutorial => HeadInfoPanelService.InTutorial;

    /// <summary>Updates all names, for example after the player has turned them on or off.</summary>
    public static void ShowNames()
    {
        foreach (var city in m_CityMap.Values)
            city.ShowName();
        foreach (var tile in TileMap.list is [var map, ..] ? map.VisibleTiles : [])
            ShowLand(tile);
    }

    public static void ResizeNames()
    {
        foreach (var city in m_CityMap.Values)
            city.ShowName();
        foreach (var tile in TileMap.list is [var map, ..] ? map.VisibleTiles : [])
            tile.ResizeName();
    }

    static uint GetKey(int x, int y) => (uint)(x + y * KeysPerRow);

    /// <summary>Sets the level and draws the building, but ignores levels above the highest picture.</summary>
    public void Init(int level)
    {
        if (level > m_MaxLevel)
            return;
        this.level = level;
        UpdateDisplayer();
    }

    public bool IsDisplaying() =>
        root is { Alive: true }
        && (buildType == MapBuildType.Crossing || display is { Alive: true, Texture: not null });

    /// <summary>Not in use.</summary>
    public SceneObject? GetCityInfoRoot() => tile?.GetCityInfoRoot();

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

    public const string NameLine = "Name";
    public const string OwnerLine = "Lord";

    /// <summary>Shows the building's name and its owner.</summary>
    public void ShowName()
    {
        if (!IsDisplaying())
            return;
        var build = WorldMapManager.Instance.WorldBuild.FindBuildingByMiddle(center.x, center.y);
        var info = IsInTutorial ? BuildNameInfo.None : WorldSceneItemFun.GetBuildName(build, GetLandName());
        // Place the names below the picture, which reaches farther down when the city is larger.
        var lineY = display is null
            ? CrossingNamesHeight
            : display.Transform.LocalPosition.Y - display.Height * display.Pivot.Y;
        NamesHeight = lineY;
        Write(ref name, NameLine, info.mStrBuildName, info.mStrBuildIcon, info.mStrBuildColor, lineY);
        if (info.mStrBuildName.Length > 0)
            lineY -= LineHeight * MapText.Scale;
        Write(ref ownerLine, OwnerLine, info.mStrOwnerName, info.mStrOwnerIcon, info.mStrOwnerColor, lineY);
        NextLineHeight = info.mStrOwnerName.Length > 0 ? lineY - LineHeight * MapText.Scale : lineY;

        void Write(ref MapLine? line, string kind, string text, string icon, Color color, float y)
        {
            if (line is not { Alive: true })
            {
                if (text.Length == 0)
                    return;
                line = new(kind, GetNameParent());
            }
            line.Show(text, icon, color, new(0, y, 0));
        }

        // Show the names of famous cities and trade houses above the fog, which hides only their buildings.
        Transform GetNameParent()
        {
            if ((CityType)cityType is not (CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_TRADE_HOUSE))
                return tile!.GetCityInfoRoot().Transform;
            if (overFog is { Alive: true })
                return overFog.Transform;
            overFog = TileMap.AddUpright("Famous", TileMap.list[0].OverFog.Transform);
            overFog.Transform.LocalPosition = TileMap.list[0].GetUIPosByData(center.x, center.y);
            return overFog.Transform;
        }

        string GetLandName()
        {
            var land = Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(center.x, center.y);
            return API.Text.GetRegionString(land?.TrueName ?? "");
        }
    }

    ResIDMaperPair? FindPicture(Tile onTile)
    {
        var kind = buildType is MapBuildType.MapCity or MapBuildType.IslandCity ? (int)area!.type : (int)buildType;
        // Villages look different in each climate. Players' cities look the same everywhere except in snow.
        var climate = area is null ? onTile.resClimate : 1 + (int)RealmPage.LookOf((Ground)area.layer);
        if (customStyleID >= PlayerStyle && climate != MapAssets.ColdClimate)
            climate = 0;
        return Find(ResIDMaper.GetBuildingId(kind, level & 31, climate))
            ?? Find(ResIDMaper.GetBuildingId(kind, level & 31, 0))
            ?? Find(ResIDMaper.GetBuildingId(kind, 1, 0));

        ResIDMaperPair? Find(uint id)
        {
            if (customStyleID >= 0)
                return ResIDMaper.Get()?.GetResoucePairWithStyleID(id, customStyleID, m_SubType);
            var province = customSubRegionID >= 1 ? customSubRegionID : area?.parent ?? 0;
            return ResIDMaper.Get()?.GetResoucePairWithSubReginID(id, province, m_SubType);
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
