namespace Ordovan.GameLogic.Tools;

// The map on which a player chooses a province for their city. Each province has the colour of its state, and the
// chosen one is brighter.
public sealed partial class MapTools
{
    /// <summary>
    /// How much room a province has for more players: <see cref="ProvinceRoom"/> under the names that the game's design
    /// fixes.
    /// </summary>
    public enum ProvinceState
    {
        /// <summary>The province is full.</summary>
        Hot = (int)ProvinceRoom.Full,

        /// <summary>The province is busy, but has some room.</summary>
        Business = (int)ProvinceRoom.Busy,

        /// <summary>The province has much room.</summary>
        Normal = (int)ProvinceRoom.Free,

        /// <summary>Players can't settle in the province.</summary>
        LOCK = (int)ProvinceRoom.Closed,

        /// <summary>Not in use: the state of the province isn't known yet.</summary>
        UnSet = 4,
    }

    readonly Queue<UnitColor> colorsBeforeHighlight = [];
    Material? paintedWorldMaterial;
    Color highlightColor = new(0, 0, 0);

    /// <summary>The table of the provinces' states as colours.</summary>
    public Texture? RoomColors { get; private set; }

    /// <summary>Creates the colours of the provinces. Called when the map for the choice opens.</summary>
    public void StartProvinceChoice()
    {
        paintedWorldMaterial = Helper.Asset.LoadAsset<Material>(StrategicMapSource.PaintedWorld);
        CreateProvinceColors(WorldMapManager.GetRegionClass_CreateRole());
        CreateRoomColors();
    }

    void CreateRoomColors()
    {
        if (RoomColors is not null)
            return;
        RoomColors = NewTable();
        var colors = UnitMap.CreateMap();
        foreach (var province in GetProvinces())
            colors.AddUnit(province.id, province.color with { A = 0 });
        colors.AddUnit(OCEAN_ID, OCEANCOLOR);
        colors.AddUnit(RIVER_AREAID, RIVERCOLOR);
        colors.AddUnit(SUPER_REGION_SIDE_ID, ProvinceFogSuperRegionSide);
        SetColors(RoomColors, colors);
    }

    /// <summary>Locks the provinces of the open sea, because nobody can settle there.</summary>
    public void CloseSeaProvinces(IDictionary<int, CreateRole_ProvinceInfo> provinces)
    {
        foreach (var province in GetProvinces())
        {
            if (province.type == (int)TypeOfRegion.Normal)
                continue;
            if (!provinces.TryGetValue(province.id, out var info))
                provinces[province.id] = info = new();
            info.ProvinceID = province.id;
            info.mShowState = (int)ProvinceState.LOCK;
        }
    }

    /// <summary>Colours all provinces by how much room they have for more players.</summary>
    public void ColorProvincesByRoom(
        IDictionary<int, CreateRole_ProvinceInfo>? provinces,
        CreateRole_ProvinceStateSerializer? states,
        RegionClass? regions
    )
    {
        states = GetStateTable(states);
        if (provinces is null || regions is null || states is null)
            return;
        var colors = UnitMap.CreateMap();
        foreach (var region in regions.regions)
        foreach (var province in region.subRegions)
            if (provinces.TryGetValue(province.id, out var info))
                colors.AddUnit(province.id, states.GetColorByID(info.mShowState));
        SetColors(RoomColors, colors);
    }

    /// <summary>
    /// Returns the province that the player sees at a tile. It can differ from the real one, because borders are drawn
    /// smoother than they are.
    /// </summary>
    public int GetShownProvince(IntVector2 tile)
    {
        const int side = LargePieceSide;
        const int columns = AreaGrid.MapSize / side;
        if (!AreaGrid.IsOnMap(tile.x, tile.y))
            return WorldMapManager.NoRegion;
        var piece = pictures
            .GetValueOrDefault(tile.y / side * columns + tile.x / side + 1)
            ?.GetValueOrDefault(MapLevel.CreateRole_ChooseProvince);
        return piece is { Alive: true, Texture: { } texture }
            ? ProvincePiece.GetProvince(texture, tile.x % side, tile.y % side)
            : WorldMapManager.GetRegionId_CreateRole(tile.x, tile.y);
    }

    /// <summary>Highlights a province, and ends the highlight of the previous one.</summary>
    public void HighlightProvince(
        int id,
        IDictionary<int, CreateRole_ProvinceInfo> provinces,
        CreateRole_ProvinceStateSerializer? states
    )
    {
        if (provinces.TryGetValue(id, out var info) && GetStateTable(states) is { } table)
            highlightColor = table.GetHighColorByID(info.mShowState);
        if (id == WorldMapManager.NoRegion || RoomColors is null)
            return;
        EndHighlight();
        colorsBeforeHighlight.Enqueue(new(id, RoomColors.Get(id % TableSide, id / TableSide)));
        SetColors(RoomColors, id, highlightColor);
    }

    /// <summary>Ends the highlight of the chosen province.</summary>
    public void EndHighlight()
    {
        while (colorsBeforeHighlight.TryDequeue(out var original))
            SetColors(RoomColors, original.unitId, original.color);
    }

    /// <summary>Returns whether a province is land, not open sea.</summary>
    public bool IsNormalProvince(int id) =>
        WorldMapManager.GetRegionClass_CreateRole()?.GetSubRegionType(id) == TypeOfRegion.Normal;

    static IEnumerable<SubRegionType> GetProvinces() =>
        WorldMapManager.GetRegionClass_CreateRole()?.regions.SelectMany(static region => region.subRegions) ?? [];

    static CreateRole_ProvinceStateSerializer? GetStateTable(CreateRole_ProvinceStateSerializer? states) =>
        states is { mArrays: { Length: > 0 } } ? states : Tables.Get<CreateRole_ProvinceStateSerializer>();
}
