/*
 * Answers requests for map assets by path and type. Open recognises the area file, the crossings
 * and the pages of tiles, and returns null for other requests. Areas and crossings are built in
 * full during the call, but a page comes back with a LazyBlocks that runs CreateBlock for a single
 * block later. These parts read the same shared Realm, so area ids in the tiles match those in the
 * area file. CreatePageData gives a finished RealmPage the same form without going through Open.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The source of the map's data, which is created from the world's seed, each part when it is first requested.
/// </summary>
public sealed class RealmSource : IBackgroundSource
{
    /// <summary>The path of the pages, which is followed by a page's column and row, such as "MapData/3_12".</summary>
    const string Pages = "MapData/";

    /// <summary>
    /// Lazy lets one thread build the realm while others that ask for it wait, so background loads
    /// share a single instance.
    /// </summary>
    static readonly Lazy<Realm> realm = new(() => new());

    public static Realm Realm => realm.Value;

    public object? Open(string path, Type type)
    {
        if (path == TileMapResDefine.TileMapDataPath && type.IsAssignableFrom(typeof(TextAsset)))
            return new TextAsset(WriteAreas(Realm));
        if (path == TileMapResDefine.ConnectElementData && type.IsAssignableFrom(typeof(ConnectElementData)))
            return CreateCrossings(Realm);
        if (!path.StartsWith(Pages) || !type.IsAssignableFrom(typeof(RegionPageData)))
            return null;
        // The prefix has no underscore, so one that is found lies at index 8 or later and the
        // range below is valid. "MapData/3_12" has it at 9, which gives x = 3 and y = 12. Without
        // one, the first test must stop the parsing.
        var separator = path.IndexOf('_');
        if (
            separator < 0
            || !int.TryParse(path.AsSpan(Pages.Length..separator), out var x)
            || !int.TryParse(path.AsSpan(separator + 1), out var y)
        )
            return null;
        // TryParse accepts "-1", which the cast turns into a huge number, so one comparison
        // rejects both ends of the range.
        if ((uint)x >= RealmPage.PagesAcross || (uint)y >= RealmPage.PagesAcross)
            return null;
        // Create this now, because all blocks need it and it takes a while. The first page is loaded in the background.
        _ = Realm.Great;
        return new RegionPageData { Version = Realm.Version, data = new LazyBlocks(block => CreateBlock(x, y, block)) };
    }

    /// <summary>
    /// Converts a block's number in its page to a column and row on the whole map. With 32 blocks
    /// across, block 33 of page (3, 12) is at column 3 * 32 + 1 = 97 and row 12 * 32 + 1 = 385.
    /// </summary>
    static RegionPageDataItem CreateBlock(int pageX, int pageY, int blockIndex)
    {
        const int blocksAcross = TileMapManager.RegionWCountPerPage;
        var tiles = new RealmPage(RealmPage.BlockSide);
        tiles.Fill(
            Realm,
            pageX * blocksAcross + blockIndex % blocksAcross,
            pageY * blocksAcross + blockIndex / blocksAcross
        );
        return new()
        {
            indexBuffer = tiles.Areas,
            resBuffer = tiles.Resources,
            splatBuffer = [.. tiles.Terrain],
        };
    }

    /// <summary>Returns the client's data of a page that was read from a file.</summary>
    public static RegionPageData CreatePageData(RealmPage page)
    {
        const int tilesPerBlock = Regin.Side * Regin.Side;
        return new() { Version = Realm.Version, data = new LazyBlocks(GetBlock) };

        RegionPageDataItem GetBlock(int block)
        {
            // The page stores its tiles block after block: with 64 tiles in each, block 2 starts
            // at tile 128. The slices are copied, so a block doesn't share arrays with the page.
            var firstTile = block * tilesPerBlock;
            return new()
            {
                indexBuffer = [.. page.Areas.AsSpan(firstTile, tilesPerBlock)],
                resBuffer = [.. page.Resources.AsSpan(firstTile, tilesPerBlock)],
                splatBuffer = [.. page.Terrain.AsSpan(firstTile, tilesPerBlock)],
            };
        }
    }

    static ConnectElementData CreateCrossings(Realm realm)
    {
        var piers = realm.Crossings.Where(static crossing => crossing.Kind == AreaKind.Port);
        // Whatever isn't a port becomes a bridge, including kinds added later.
        var bridges = realm.Crossings.Where(static crossing => crossing.Kind != AreaKind.Port);
        return new() { pierData = [.. piers.Select(CreatePier)], bridgeData = [.. bridges.Select(CreateBridge)] };
    }

    static Pier CreatePier(Crossing crossing) =>
        new()
        {
            start = GetTileNumber(crossing.X, crossing.Y),
            center = new(crossing.X, crossing.Y),
            connectAreas = crossing.Joins,
            Picture = "pier_" + crossing.Turn,
        };

    static Bridge CreateBridge(Crossing crossing)
    {
        const int turnsInCircle = 12;
        // One turn is 30 degrees. Turn 0 makes along (0, -1) and turn 3 makes it about (1, 0),
        // with a length of 1 in each case.
        var angle = MathF.Tau * crossing.Turn / turnsInCircle;
        return new()
        {
            start = GetTileNumber(crossing.X, crossing.Y),
            end = GetTileNumber(crossing.EndX, crossing.EndY),
            center = new(crossing.X, crossing.Y),
            startPoint = new(crossing.X, crossing.Y),
            endPoint = new(crossing.EndX, crossing.EndY),
            along = new(MathF.Sin(angle), -MathF.Cos(angle)),
            Picture = "bridge_" + crossing.Turn,
        };
    }

    /// <summary>
    /// TileMapData.GetAreaAt looks up elements with the same formula and its own mapWidth, so both
    /// widths must be equal.
    /// </summary>
    static int GetTileNumber(int x, int y) => x + y * AreaGrid.MapSize;

    static byte[] WriteAreas(Realm realm)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // Don't use LINQ here: for so many numbers, its pooled buffers would stay allocated on every thread that has
        // called this.
        var areas = new List<int>(AreaGrid.Count);
        // Ids start at 1, because 0 means "no area" to readers such as PathManager, which ends its
        // walk there.
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (AreaGrid.Exists(area))
                areas.Add(area);
        // LoadAreasData reads exactly this many records, so the count must match the calls of
        // Write below.
        TileMapManager.WriteHead(writer, Realm.Version, areas.Count + realm.Crossings.Count);
        foreach (var area in areas)
            Write(area);
        foreach (var crossing in realm.Crossings)
            Write(crossing.Area);
        return file.ToArray();

        void Write(int area)
        {
            var (x, y) = realm.CentreOf(area);
            var province = realm.ProvinceOf(area);
            // The file has 16 bits for the area and province and 8 for the region, so larger ids
            // wouldn't survive.
            TileMapManager.WriteArea(
                writer,
                AreaGrid.MapSize,
                area,
                province,
                Realm.RegionOf(province),
                realm.KindOf(area),
                Realm.ClimateAt(y),
                realm.GroundOf(area),
                new(x, y),
                realm.Routes.Beside(area)
            );
        }
    }
}
