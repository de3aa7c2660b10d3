namespace Ordovan.GameLogic.Tools;

// Tables of 256 by 256 colours. The pixel of an id has its low byte as column and its high byte as row.
public sealed partial class MapTools
{
    // Ids of water and of borders, which belong to no area or province.
    public const int OCEAN_ID = 0;
    public const int RIVER_AREAID = 63000;
    public const int RIVER_AREA_SIDE_ID = 63001;
    public const int OCEAN_SIDE_ID = 63002;
    public const int OCEAN_COASTAL_SIDE_ID = 63003;
    public const int LAKE_SIDE_ID = 63004;
    public const int LAKE_COASTAL_SIDE_ID = 63004;
    public const int SUPER_REGION_SIDE_ID = 63005;

    const int TableSide = 256;

    public static readonly Color RIVERCOLOR = FromRgb(20, 70, 133);
    public static readonly Color OCEANCOLOR = FromRgb(15, 70, 133);
    public static readonly Color LAKECOLOR = FromRgb(33, 71, 77);
    public static readonly Color UNKNOWCOLOR = FromRgb(122, 111, 78);
    public static readonly Color ProvinceFogSuperRegionSide = new(0, 0, 1);
    public static readonly Color FogClearAreaColor = new(1, 0, 0);

    /// <summary>The table in which each province has its own colour.</summary>
    public Texture? ProvinceColors { get; private set; }

    /// <summary>A batch of colours by id. The objects are reused.</summary>
    public sealed class UnitMap
    {
        static readonly List<UnitMap> unitMaps = [];

        public Dictionary<int, Color> datas { get; } = [];
        public int Count => datas.Count;

        /// <summary>Returns an empty batch, which may have been in use before.</summary>
        public static UnitMap CreateMap()
        {
            if (unitMaps.Count == 0)
                return new();
            var first = unitMaps[0];
            unitMaps.RemoveAt(0);
            return first;
        }

        public void AddUnit(int id, Color color) => datas[id] = color;

        /// <summary>Clears the batch, and keeps it to be used again.</summary>
        public void Destroy()
        {
            datas.Clear();
            unitMaps.Add(this);
        }
    }

    /// <summary>A colour, and the id of the area or province that gets it.</summary>
    public readonly record struct UnitColor(int unitId, Color color);

    /// <summary>The pixels of a colour table in which no id has a colour yet.</summary>
    internal static Color32[] NoColors { get; } = new Color32[TableSide * TableSide];

    internal static Texture NewTable() => new(TableSide, TableSide, Filter.Point) { Exact = true };

    /// <summary>Writes a batch of colours to a table with a single upload, and releases the batch.</summary>
    internal static void SetColors(Texture? table, UnitMap colors)
    {
        if (table is not null && colors.Count > 0)
        {
            foreach (var (id, color) in colors.datas)
                table.Set(id % TableSide, id / TableSide, color);
            table.Apply();
        }
        colors.Destroy();
    }

    /// <summary>Writes the colour of a single id to a table.</summary>
    static void SetColors(Texture? table, int id, Color color)
    {
        if (table is null)
            return;
        table.Set(id % TableSide, id / TableSide, color);
        table.Apply();
    }

    /// <summary>Creates the table of the provinces' colours once, when the first map needs it.</summary>
    void CreateProvinceColors(RegionClass? regions)
    {
        if (ProvinceColors is not null)
            return;
        ProvinceColors = NewTable();
        if (regions is null)
            return;
        var colors = UnitMap.CreateMap();
        foreach (var region in regions.regions)
        foreach (var province in region.subRegions)
            colors.AddUnit(province.id, province.color with { A = 1 });
        colors.AddUnit(OCEAN_ID, OCEANCOLOR);
        colors.AddUnit(RIVER_AREAID, RIVERCOLOR);
        SetColors(ProvinceColors, colors);
    }

    static Color FromRgb(float r, float g, float b) => new(r / 255, g / 255, b / 255);
}
