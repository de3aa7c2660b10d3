namespace Ordovan.GameLogic.Scene.World;

// Reads and writes the file with the areas of the map.
public static partial class TileMapManager
{
    const string VersionStrFlag = "Version";

    /// <summary>Reads all areas of the map.</summary>
    public static void LoadAreasData(TextAsset? data, TileMapData tmd)
    {
        if (data is null)
        {
            Log.Warning("map data missing...");
            return;
        }
        using var br = new BinaryReader(new MemoryStream(data.Bytes));
        tmd.AreaDataVersion = CheckVersion(br);
        var areas = new Dictionary<ushort, Area>();
        var provinces = new Dictionary<int, List<Area>>();
        for (var count = br.ReadInt32(); count > 0; count--)
        {
            var area = ReadArea(br, tmd);
            areas[area.index] = area;
            if (!provinces.TryGetValue(area.parent, out var province))
                provinces[area.parent] = province = [];
            province.Add(area);
        }
        tmd.areas = areas;
        tmd.subRegion2Areas = provinces;
    }

    /// <summary>Reads the version at the start of a file. Returns 0 when it has none.</summary>
    public static int CheckVersion(BinaryReader br)
    {
        var start = br.BaseStream.Position;
        if (br.ReadString() == VersionStrFlag)
            return br.ReadInt32();
        br.BaseStream.Position = start;
        return 0;
    }

    /// <summary>Writes the start of a file with the given number of areas.</summary>
    public static void WriteHead(BinaryWriter writer, int version, int areas)
    {
        writer.Write(VersionStrFlag);
        writer.Write(version);
        writer.Write(areas);
    }

    /// <summary>Writes the data of one area.</summary>
    /// <param name="side">The side length of the square map in tiles.</param>
    public static void WriteArea(
        BinaryWriter writer,
        int side,
        int index,
        int province,
        int region,
        byte kind,
        Climate climate,
        Ground ground,
        IntVector2 center,
        ReadOnlySpan<ushort> neighbours
    )
    {
        writer.Write((ushort)index);
        writer.Write((ushort)province);
        writer.Write((byte)region);
        writer.Write(kind);
        writer.Write((byte)climate);
        writer.Write((byte)ground);
        // Write the middle of the tile, so that rounding the fraction can't move it to the next tile.
        writer.Write((center.x + .5f) / side);
        writer.Write((center.y + .5f) / side);
        writer.Write(neighbours.Length);
        foreach (var neighbour in neighbours)
            writer.Write(neighbour);
    }

    static Area ReadArea(BinaryReader br, TileMapData tmd)
    {
        var area = new Area
        {
            index = br.ReadUInt16(),
            parent = br.ReadUInt16(),
            regionID = br.ReadByte(),
            type = (AreaType)br.ReadByte(),
            climate = (Climate)br.ReadByte(),
            layer = (LayerSetting.TypeEnum)br.ReadByte(),
            center = new(br.ReadSingle() * tmd.mapWidth, br.ReadSingle() * tmd.mapHeight),
        };
        for (var count = br.ReadInt32(); count > 0; count--)
            area.neightbors.Add(br.ReadUInt16());
        return area;
    }
}
