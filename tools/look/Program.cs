/*
 * Reads the arguments into sizes, names and options, then draws each name at each size into a PNG
 * file. The start of a name decides whether MapPicture or Picture draws it. The exit code is 1 if
 * there are no arguments or if an error was logged on the way, otherwise 0.
 */
using Engine;
using Look;

// Draws layouts and places on the world map, without the game behind them, for people who arrange windows.
if (args.Length == 0)
{
    Console.Error.WriteLine(
        """
        usage: look [WIDTHxHEIGHT ...] [--to FOLDER] LAYOUT ...   draws each layout at each size (default: 1280x720)
               look ... PLACE+WINDOW                              draws one layout over another
               look ... map:X,Y[,DISTANCE][:LAYOUT]               draws the world map around a tile, with or without a window over it
               look ... effects:X,Y[,DISTANCE]                    the same with a shield, fire, a building site, a march and a catapult shot
               look ... block:X,Y                                 draws the block of 8 by 8 tiles around a tile as a thumbnail
               look --language Japan LAYOUT                       draws a layout in another language
               look --world FOLDER map:X,Y                        draws a world that tools/generation created
        """
    );
    return 1;
}

var sizes = new List<(int Width, int Height)>();
var names = new List<string>();
var folder = "artifacts/look";
Generation.WorldFolder? world = null;
for (var i = 0; i < args.Length; i++)
{
    // A size is two whole numbers around a single x: 800x600 is one, while "box" splits into "bo"
    // and an empty text and so counts as a name. An option without a value after it counts as a
    // name too.
    var parts = args[i].Split('x');
    if (args[i] == "--to" && i + 1 < args.Length)
        folder = args[++i];
    else if (args[i] == "--language" && i + 1 < args.Length)
        Stage.Language = Enum.Parse<Ordovan.Launch.Language.LanguageType>(args[++i]);
    else if (args[i] == "--world" && i + 1 < args.Length)
        world = new(args[++i]);
    else if (parts.Length == 2 && int.TryParse(parts[0], out var width) && int.TryParse(parts[1], out var height))
        sizes.Add((width, height));
    else
        names.Add(args[i]);
}
if (sizes.Count == 0)
    sizes.Add((1280, 720));

var errors = 0;
// Listens before the first stage opens, so that errors from loading count as well. A logged error
// doesn't stop the remaining pictures.
Log.Written += (level, text) =>
{
    if (level == LogLevel.Error)
        errors++;
    if (level != LogLevel.Info)
        Console.Error.WriteLine(text);
};
Directory.CreateDirectory(folder);
foreach (var (width, height) in sizes)
{
    using var window = new GameWindow("Look", width, height, offScreen: true);
    foreach (var name in names)
    {
        // Windows doesn't allow colons in file names. At 1280x720, map:120,80 becomes
        // map-120,80-1280x720.png.
        var file = Path.Combine(folder, $"{name.Replace(':', '-')}-{width}x{height}.png");
        if (name.StartsWith("map:"))
            Look.MapPicture.Draw(window, name["map:".Length..], width, height, file, world);
        else if (name.StartsWith("block:"))
            Look.MapPicture.DrawBlock(window, name["block:".Length..], width, height, file, world);
        else if (name.StartsWith("effects:"))
            Look.MapPicture.Draw(window, name["effects:".Length..], width, height, file, world, withEffects: true);
        else
            Look.Picture.Draw(window, name, width, height, file);
        Console.WriteLine(file);
    }
}
return errors > 0 ? 1 : 0;
