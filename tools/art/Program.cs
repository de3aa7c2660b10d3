/*
 * Chooses a command by the shape of its arguments and returns the exit code: 0 for success, 1 if a
 * shape is missing, 2 for wrong usage. Sheet reads recipes into a book, draws them in parallel and
 * saves them as one image.
 */
using ArtTool;
using ArtTool.Recipes;
using SkiaSharp;

// A command line tool for people who edit pictures. The build doesn't use it, but calls Baker itself.
var content = Path.Combine(RootFolder(), "content");
switch (args)
{
    case ["sheet", var output, .. var files]:
        return Sheet(output, files);
    // Without names the pattern doesn't match, and the usage is printed.
    case ["shape", .. var names] when names.Length > 0:
        return ShapePackage.Add(names, Path.Combine(content, "art/shapes.tsv")) ? 0 : 1;
    default:
        Console.Error.WriteLine(
            """
            usage: art sheet OUT.png [FILE.art ...]   draws the recipes in these files side by side. Without files, reads them from standard input
                   art shape NAME ...                 adds icon shapes from the npm package @iconify-json/game-icons to content/art/shapes.tsv
            """
        );
        return 2;
}

int Sheet(string output, string[] files)
{
    var book = new RecipeBook();
    if (files.Length == 0)
    {
        // Recipes from standard input have no names. Use the numbers of their lines.
        var lines = Path.GetTempFileName();
        // Numbers count from 0, so a third line "dot" becomes "2 dot". Empty lines and those that
        // begin with a space or "#" get no name but stay in place, which keeps the line numbers
        // right.
        File.WriteAllText(
            lines,
            string.Concat(
                Console
                    .In.ReadToEnd()
                    .Split('\n')
                    .Select((line, number) => line == "" || line[0] is ' ' or '#' ? line + "\n" : $"{number} {line}\n")
            )
        );
        files = [lines];
    }
    foreach (var file in files)
        book.Read(file);
    var art = new Art(
        Palette.Read(Path.Combine(content, "layouts/theme.ui")),
        Shapes.Read(Path.Combine(content, "art")),
        book.FindModel,
        Path.Combine(content, "fonts")
    );
    // Sorted by file and line, so that the sheet shows the pictures in the order in which they
    // were written.
    var wanted = book
        .Targets.Values.SelectMany(target =>
            target
                .Recipes.Where(recipe => recipe.Value.Painter != "look")
                .Select(recipe => recipe.Value.ForSprite(recipe.Key))
        )
        .OrderBy(recipe => recipe.File)
        .ThenBy(recipe => recipe.Line)
        .ToList();
    var drawn = new SKBitmap[wanted.Count];
    // Each picture goes to its own index, so the order doesn't depend on which is finished first.
    Parallel.For(0, drawn.Length, i =>
    {
        var picture = art.Draw(wanted[i]);
        drawn[i] = wanted[i].Options.TryGetValue("show", out var size)
            ? ArtTool.Sheet.Stretch(picture, wanted[i].Numbers(size))
            : picture.Pixels;
    });
    // The namespace is needed, because Sheet alone means the local function here.
    ArtTool.Sheet.Save(drawn, width: 1900, output);
    return 0;
}

static string RootFolder()
{
    var folder = new DirectoryInfo(AppContext.BaseDirectory);
    // Climbs from the program's folder to the one that holds the solution file, so the tool must
    // run from somewhere below it.
    while (!File.Exists(Path.Combine(folder.FullName, "Ordovan.slnx")))
        folder = folder.Parent!;
    return folder.FullName;
}
