using Generation;

// Creates worlds: paints an island, and builds the map's pages from paintings. The same seed always gives the same
// files.
const string usage = """
    usage: generation paint FOLDER SEED SIDE [PICTURE]   paints an island of SIDE by SIDE tiles. Transparent parts of the picture become sea
           generation build FOLDER SEED                  builds a world from the paintings in the folder. If it has a Cities.json, cities are placed accordingly
    To see the world, run `dotnet run --project tools/look -- --world FOLDER map:X,Y`.
    """;
const string cities = "Cities.json";
if (
    args is ["paint", var outputFolder, var paintSeed, var size, ..]
    && int.TryParse(paintSeed, out var seed)
    && int.TryParse(size, out var side)
    && side >= RealmPage.Side
    && side <= AreaGrid.MapSize
    && side % RealmPage.Side == 0
)
{
    var island = args.Length > 4 ? IslandShape.OfFile(args[4]) : IslandShape.OfOwnWorld();
    new IslandPainter(side, seed, island).Paint().Save(outputFolder);
    // Delete the list of cities, because it belongs to the old paintings.
    File.Delete(Path.Combine(outputFolder, cities));
    return 0;
}
if (args is ["build", var folder, var buildSeed] && int.TryParse(buildSeed, out seed))
    try
    {
        var paintings = Paintings.Load(folder);
        var world = new WorldBuilder(paintings, seed);
        var points = Path.Combine(folder, cities);
        // Choose cities even if the file replaces them, because this uses up random numbers. Otherwise a second build
        // with the same seed would give another world.
        var chosen = world.ChooseCities();
        if (File.Exists(points))
        {
            chosen = PointsCfg.Load(points);
            Console.WriteLine($"cities as {points} has them");
        }
        world.Build(chosen);
        // Save the cities again, now with their provinces.
        chosen.Save(points);
        new WorldFolder(folder).Write(world, paintings.Side);
        Console.WriteLine($"{world.Cities.Length} areas in {world.Regions.regions.Count} regions");
        return 0;
    }
    catch (Exception e) when (e is IOException or System.Text.Json.JsonException or InvalidDataException)
    {
        Console.Error.WriteLine(e.Message);
        return 1;
    }
Console.Error.WriteLine(usage);
return 1;
