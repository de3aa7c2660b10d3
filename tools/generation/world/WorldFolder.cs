/*
 * Keeps a built world in a folder and hands it back as assets. Write saves the map page by page,
 * then the areas, the regions and the pictures; it needs a WorldBuilder whose Build has run,
 * because it takes the finished cells, cities and regions from it. Open turns asset paths into
 * these files and reads them anew on each request. Both sides rely on the same file names and byte
 * order, so a change to one needs the same change to the other, and existing folders must be
 * written again.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text.Json;
using Ordovan.Launch.Define;

namespace Generation;

/// <summary>
/// The files of a built world. As a source of assets, it gives the game this world in place of its own.
/// </summary>
public sealed class WorldFolder(string folder) : IBackgroundSource
{
    /// <summary>
    /// Both the folder of the page files and the start of the asset paths that Open treats as
    /// pages.
    /// </summary>
    const string Pages = "MapData/";
    const string PageFile = ".page";
    const string AreasFile = "Areas";
    const string RegionsFile = "Regions.json";
    /// <summary>
    /// System.Text.Json skips public fields by default. Writing and reading share these options, so
    /// that both handle the same members.
    /// </summary>
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    /// <summary>Tiles along each side of the map.</summary>
    public int Side
    {
        get
        {
            // Counts the pages of the bottom row until one is missing. With 0_0, 1_0 and 2_0 the
            // side is three pages long; without 0_0 it is 0.
            var pages = 0;
            while (File.Exists(PathOf($"{Pages}{pages}_0")))
                pages++;
            return pages * RealmPage.Side;
        }
    }

    public void Write(WorldBuilder world, int side)
    {
        Directory.CreateDirectory(Path.Combine(folder, Pages));
        // The side has to be a multiple of RealmPage.Side, because the division drops a remainder.
        for (var x = 0; x < side / RealmPage.Side; x++)
        for (var y = 0; y < side / RealmPage.Side; y++)
            WritePage($"{Pages}{x}_{y}", world.Page(x, y));
        File.WriteAllBytes(Path.Combine(folder, AreasFile), EncodeAreas(world, side));
        File.WriteAllText(
            Path.Combine(folder, RegionsFile),
            JsonSerializer.Serialize(world.Regions.regions, withFields)
        );
        // The same regions for other programs. The game doesn't read this file.
        File.WriteAllBytes(Path.Combine(folder, "Regions.bytes"), world.Regions.GetBytes());
        WritePictures(world, side);
    }

    /// <summary>Writes pictures of the finished world, to look at or to use in other programs.</summary>
    void WritePictures(WorldBuilder world, int side)
    {
        var numbers = new PaintedMap(side, side);
        world.Cells.RastRegion(numbers);
        Save("Areas.png", numbers);

        var overview = new PaintedMap(side, side);
        // The seed depends only on the number of cities, so the same world gets the same random
        // numbers each time.
        var random = new Random(world.Cities.Length);
        foreach (var region in world.Regions.regions)
            region.GenTexture2D(overview, world.Cells, random);
        world.Cells.RastLine(overview);
        NoisyPoints.DrawPoints(overview, world.Cities.Select(static city => new IntVector2(city.x, city.y)));
        Save("Overview.png", overview);

        void Save(string file, PaintedMap picture) =>
            File.WriteAllBytes(Path.Combine(folder, file), picture.ToTexture().ToPng());
    }

    public object? Open(string path, Type type)
    {
        if (path.StartsWith(Pages))
            return File.Exists(PathOf(path)) ? RealmSource.CreatePageData(ReadPage(path)) : null;
        return path switch
        {
            TileMapResDefine.TileMapDataPath => new TextAsset(File.ReadAllBytes(Path.Combine(folder, AreasFile))),
            TileMapResDefine.RegionClassPath => ReadRegions(),
            TileMapResDefine.ConnectElementData => new ConnectElementData(),
            _ => null,
        };
    }

    string PathOf(string page) => Path.Combine(folder, page + PageFile);

    void WritePage(string path, RealmPage page)
    {
        // Disposing the stream at the end writes the last compressed bytes and closes the file.
        // The arrays follow each other without lengths or names, so only their order tells them
        // apart.
        using var to = new DeflateStream(File.Create(PathOf(path)), CompressionLevel.Optimal);
        to.Write(MemoryMarshal.AsBytes(page.Areas.AsSpan()));
        to.Write(MemoryMarshal.AsBytes(page.Resources.AsSpan()));
        to.Write(MemoryMarshal.AsBytes(page.Terrain.AsSpan()));
    }

    RealmPage ReadPage(string path)
    {
        var page = new RealmPage();
        using var from = new DeflateStream(File.OpenRead(PathOf(path)), CompressionMode.Decompress);
        // The new page's arrays set how many bytes are read. A file that ends too early throws an
        // exception instead of leaving a page half filled.
        from.ReadExactly(MemoryMarshal.AsBytes(page.Areas.AsSpan()));
        from.ReadExactly(MemoryMarshal.AsBytes(page.Resources.AsSpan()));
        from.ReadExactly(MemoryMarshal.AsBytes(page.Terrain.AsSpan()));
        return page;
    }

    RegionClass ReadRegions()
    {
        var made = new RegionClass { Version = Realm.Version };
        made.regions.AddRange(
            JsonSerializer.Deserialize<List<RegionType>>(
                File.ReadAllText(Path.Combine(folder, RegionsFile)),
                withFields
            ) ?? []
        );
        // The file holds only the list of regions, so the relationships must be built again once
        // the list is filled.
        made.BuildRelationshipMap();
        return made;
    }

    static byte[] EncodeAreas(WorldBuilder world, int side)
    {
        using var file = new MemoryStream();
        using var to = new BinaryWriter(file);
        TileMapManager.WriteHead(to, Realm.Version, world.Cities.Length);
        foreach (var cell in world.Cells.centers)
        {
            // Cells count from 0 but areas from 1, since 0 means no area: cell 0 is area 1, and a
            // neighbour with index 4 is written as 5. Build limits the number of cities to less
            // than Realm.River, so the numbers fit in a ushort.
            var area = cell.index + 1;
            var city = world.Cities[cell.index];
            var province = world.Regions.GetAreaParent((ushort)area);
            TileMapManager.WriteArea(
                to,
                side,
                area,
                province,
                Realm.RegionOf(province),
                (byte)city.type,
                (Climate)city.climate,
                world.GroundOf(area),
                new(city.x, city.y),
                cell.neighbors.Select(static next => (ushort)(next.index + 1)).ToArray()
            );
        }
        return file.ToArray();
    }
}
