namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The source of the map's data, which is created from the world's seed, each part when it is first requested.
/// </summary>
public sealed class RealmSource : IBackgroundSource
{
    const string Pages = "MapData/";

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
        var separator = path.IndexOf('_');
        if (
            separator < 0
            || !int.TryParse(path.AsSpan(Pages.Length..separator), out var x)
            || !int.TryParse(path.AsSpan(separator + 1), out var y)
        )
            return null;
        if ((uint)x >= RealmPage.PagesAcross || (uint)y >= RealmPage.PagesAcross)
            return null;
        // Create this now, because all blocks need it and it takes a while. The first page is loaded in the background.
        _ = Realm.Great;
        return new RegionPageData { Version = Realm.Version, data = new LazyBlocks(block => CreateBlock(x, y, block)) };
    }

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

    public static RegionPageData CreatePageData(RealmPage page)
    {
        const int tiles = Regin.Side * Regin.Side;
        return new()
        {
            Version = Realm.Version,
            data = new LazyBlocks(block =>
                new()
                {
                    indexBuffer = page.Areas[(block * tiles)..((block + 1) * tiles)],
                    resBuffer = page.Resources[(block * tiles)..((block + 1) * tiles)],
                    splatBuffer = [.. page.Terrain.AsSpan(block * tiles, tiles)],
                }
            ),
        };
    }

    static ConnectElementData CreateCrossings(Realm realm)
    {
        var piers = new List<Pier>();
        var bridges = new List<Bridge>();
        foreach (var crossing in realm.Crossings)
        {
            var start = crossing.X + crossing.Y * AreaGrid.MapSize;
            var end = crossing.EndX + crossing.EndY * AreaGrid.MapSize;
            IntVector2 tile = new(crossing.X, crossing.Y);
            if (crossing.Kind == AreaKind.Port)
                piers.Add(
                    new()
                    {
                        start = start,
                        center = tile,
                        connectAreas = crossing.Joins,
                        Picture = "pier_" + crossing.Turn,
                    }
                );
            else
                bridges.Add(
                    new()
                    {
                        start = start,
                        end = end,
                        center = tile,
                        startPoint = tile,
                        endPoint = new(crossing.EndX, crossing.EndY),
                        along = new(
                            MathF.Sin(MathF.Tau * crossing.Turn / 12),
                            -MathF.Cos(MathF.Tau * crossing.Turn / 12)
                        ),
                        Picture = "bridge_" + crossing.Turn,
                    }
                );
        }
        return new() { pierData = [.. piers], bridgeData = [.. bridges] };
    }

    static byte[] WriteAreas(Realm realm)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // Don't use LINQ here: for so many numbers, its pooled buffers would stay allocated on every thread that has
        // called this.
        var areas = new List<int>(AreaGrid.Count);
        for (var area = 1; area <= AreaGrid.Count; area++)
            if (AreaGrid.Exists(area))
                areas.Add(area);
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
