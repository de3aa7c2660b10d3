using System.Collections.Concurrent;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Makes the data of the map from the world's seed, as it is asked for. Pages beside the last one are made in the background, so
/// that the player finds them ready.
/// </summary>
public sealed class RealmSource : IBackgroundSource
{
    const string Pages = "MapData/";
    /// <summary>About 1 MB each.</summary>
    const int MostPages = 40;

    static readonly Lazy<Realm> realm = new(() => new());
    readonly ConcurrentDictionary<(int X, int Y), Lazy<RegionPageData>> made = [];

    public static Realm Realm => realm.Value;

    public object? Open(string path, Type type)
    {
        if (path == TileMapResDefine.TileMapDataPath && type.IsAssignableFrom(typeof(TextAsset))) return new TextAsset(Areas(Realm));
        if (path == TileMapResDefine.ConnectElementData && type.IsAssignableFrom(typeof(ConnectElementData))) return Crossings(Realm);
        if (!path.StartsWith(Pages) || !type.IsAssignableFrom(typeof(RegionPageData))) return null;
        var cut = path.IndexOf('_');
        if (cut < 0 || !int.TryParse(path.AsSpan(Pages.Length..cut), out var x) || !int.TryParse(path.AsSpan(cut + 1), out var y) || !Exists(x, y)) return null;
        if (made.Count > MostPages) made.Clear();
        var page = Page(x, y).Value;
        for (var side = 0; side < 9; side++) Prepare(x + side % 3 - 1, y + side / 3 - 1);
        return page;
    }

    static bool Exists(int x, int y) => (uint)x < RealmPage.PagesAcross && (uint)y < RealmPage.PagesAcross;

    Lazy<RegionPageData> Page(int x, int y) => made.GetOrAdd((x, y), static at => new(() => Make(at.X, at.Y)));

    void Prepare(int x, int y)
    {
        if (Exists(x, y) && Page(x, y) is { IsValueCreated: false } page) ThreadPool.QueueUserWorkItem(static p => _ = p.Value, page, preferLocal: false);
    }

    static RegionPageData Make(int x, int y)
    {
        var page = new RealmPage();
        page.Fill(Realm, x, y);
        return DataOf(page);
    }

    public static RegionPageData DataOf(RealmPage page)
    {
        var data = new RegionPageData { Version = Realm.Version };
        const int tiles = Regin.Side * Regin.Side;
        for (var at = 0; at < page.Areas.Length; at += tiles)
            data.data.Add(new()
            {
                indexBuffer = page.Areas[at..(at + tiles)],
                resBuffer = page.Resources[at..(at + tiles)],
                splatBuffer = [.. page.Terrain.AsSpan(at, tiles)],
            });
        return data;
    }

    static ConnectElementData Crossings(Realm realm)
    {
        var (piers, bridges) = (new List<Pier>(), new List<Bridge>());
        foreach (var crossing in realm.Crossings)
        {
            var (at, end) = (crossing.X + crossing.Y * AreaGrid.MapSize, crossing.EndX + crossing.EndY * AreaGrid.MapSize);
            IntVector2 place = new(crossing.X, crossing.Y);
            if (crossing.Kind == AreaKind.Port)
                piers.Add(new() { start = at, center = place, connectAreas = crossing.Joins, Picture = "pier_" + crossing.Turn });
            else
                bridges.Add(new()
                {
                    start = at,
                    end = end,
                    center = place,
                    startPoint = place,
                    endPoint = new(crossing.EndX, crossing.EndY),
                    Picture = "bridge_" + crossing.Turn,
                });
        }
        return new() { pierData = [.. piers], bridgeData = [.. bridges] };
    }

    static byte[] Areas(Realm realm)
    {
        using var file = new MemoryStream();
        using var to = new BinaryWriter(file);
        var areas = Enumerable.Range(1, AreaGrid.Count).Where(AreaGrid.Exists).ToList();
        TileMapManager.WriteHead(to, Realm.Version, areas.Count + realm.Crossings.Count);
        foreach (var area in areas) Write(area);
        foreach (var crossing in realm.Crossings) Write(crossing.Area);
        return file.ToArray();

        void Write(int area)
        {
            var (x, y) = realm.CentreOf(area);
            var province = realm.ProvinceOf(area);
            TileMapManager.WriteArea(to, AreaGrid.MapSize, area, province, province / PlaceNames.ProvincesOfRegion, realm.KindOf(area),
                Realm.ClimateAt(y), realm.GroundOf(area), new(x, y), realm.Ways.Beside(area));
        }
    }
}
