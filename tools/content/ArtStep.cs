/*
 * Collects the names of all pictures that layouts and table columns use, checks that recipes exist
 * for them, and then has them drawn. The recipes are read first, because each request is entered
 * in a target of the recipe book. Drawing starts only if there was no error. The build's pace
 * decides whether the late pictures, the whole book or both are drawn.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using ArtTool;
using ArtTool.Recipes;
using Common;

namespace ContentTool;

/// <summary>The build step that draws the pictures that recipes, layouts and tables name.</summary>
sealed partial class ArtStep : IStep
{
    /// <summary>
    /// The texts by language and key. A language's file is read when its first text is needed.
    /// </summary>
    readonly Dictionary<string, Dictionary<string, string>> texts = [];

    public void Run(Build build)
    {
        var book = new RecipeBook();
        foreach (var file in build.Files("art", "*.art"))
            try
            {
                book.Read(file);
            }
            catch (RecipeException e)
            {
                // Stops at the first broken recipe, since checking names against an incomplete
                // book would report errors that aren't real.
                build.Error(e.File, e.Line, e.Message);
                return;
            }

        book.AddLanguages(Languages.All.Select(static language => language.Name), (language, key) =>
            TextOf(build, language, key)
        );
        foreach (var file in build.Files("layouts", "*.ui"))
            RequestPicturesOfLayout(build, book, file);
        foreach (var column in book.Columns)
            RequestPicturesOfColumn(build, book, column);
        // This also covers errors of steps that ran before this one.
        if (build.Failed)
            return;

        var drawn = new DrawnPictures(build);
        var colors = Palette.Read(Path.Combine(build.ContentFolder, "layouts/theme.ui"));
        var shapes = Shapes.Read(Path.Combine(build.ContentFolder, "art"));
        // The same error can come up more than once, also because Bake can run twice in a build.
        // Only the first TryAdd succeeds and reports it.
        var reportedErrors = new ConcurrentDictionary<(string, int, string), bool>();
        // Whole skips this block, Rest draws the late pictures and then goes on to the full run
        // below, and any other pace ends here.
        if (build.Pace != Pace.Whole)
        {
            new LatePictures(build, book, drawn, Bake).Draw();
            if (build.Pace != Pace.Rest || build.Failed)
                return;
        }
        using var progress = new ArtProgress(book, nothingDrawn: drawn.Keys.Count == 0);
        drawn.Keep(Bake(book, drawn.Keys, build.DataFolder));

        Dictionary<string, string> Bake(
            RecipeBook wanted,
            IReadOnlyDictionary<string, string> drawnKeys,
            string folder
        ) => new Baker(wanted, colors, shapes, Path.Combine(build.ContentFolder, "fonts"), folder).Bake(drawnKeys, e =>
            {
                if (reportedErrors.TryAdd((e.File, e.Line, e.Message), true))
                    build.Error(e.File, e.Line, e.Message);
            });
    }

    /// <summary>Returns a text as the game will read it.</summary>
    string TextOf(Build build, string language, string key)
    {
        if (!texts.TryGetValue(language, out var textsOfLanguage))
        {
            texts[language] = textsOfLanguage = [];
            // Only the first equals sign separates, so "a=b=c" gives the key "a" and the text
            // "b=c". Lines without one are skipped, and the last of several equal keys wins. A key
            // without a text is returned as its own text.
            foreach (
                var line in File.ReadLines(build.Output($"Languages/{language}/Language/UiString"))
                    .Select(static line => line.Split('=', 2))
            )
                if (line.Length == 2)
                    textsOfLanguage[line[0]] = line[1];
        }
        return textsOfLanguage.GetValueOrDefault(key, key);
    }

    /// <summary>
    /// A value ends at the next white space, so "art=sword over=glow" gives "sword" and "glow".
    /// </summary>
    [GeneratedRegex(@"\b(?:art|over|down|off)=(\S+)")]
    private static partial Regex ArtValue();

    [GeneratedRegex(@"\batlas=(\S+)")]
    private static partial Regex AtlasValue();

    static void RequestPicturesOfLayout(Build build, RecipeBook book, string file)
    {
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            // Comment lines count too, so that errors point to the right line.
            line++;
            if (text.StartsWith('#'))
                continue;
            // An atlas applies to all art on its line, and names a sheet in the same folder as the
            // common sheet.
            var atlas = AtlasValue().Match(text) is { Success: true } named
                ? Path.Combine(Path.GetDirectoryName(RecipeBook.CommonSheet)!, named.Groups[1].Value)
                : RecipeBook.CommonSheet;
            foreach (Match match in ArtValue().Matches(text))
                RequestPicture(build, book, book.TargetAt(atlas), match.Groups[1].Value, file, line);
        }
    }

    static void RequestPicturesOfColumn(
        Build build,
        RecipeBook book,
        (Target Target, string Table, string Key, string File, int Line) column
    )
    {
        var file = Path.Combine(build.ContentFolder, column.Table);
        if (!File.Exists(file))
        {
            build.Error(column.File, column.Line, $"there is no table {column.Table}");
            return;
        }
        // Without SetLineInfo, the attributes would have no line numbers for error messages.
        foreach (
            var cell in XDocument
                .Load(file, LoadOptions.SetLineInfo)
                .Descendants()
                .Attributes(column.Key)
                .Where(a => a.Value != "")
        )
            RequestPicture(build, book, column.Target, cell.Value, file, ((IXmlLineInfo)cell).LineNumber);
    }

    /// <summary>Adds a picture to those that are drawn. Reports an error if no recipe fits its name.</summary>
    /// <param name="target">The sheet or folder for the picture if its name contains no folder.</param>
    static void RequestPicture(Build build, RecipeBook book, Target target, string name, string file, int line)
    {
        // The name "units/heavy/sword" becomes "sword" in the folder "units/heavy". A name with a
        // colon keeps its slashes and its target.
        var slash = name.LastIndexOf('/');
        if (!name.Contains(':') && slash > 0)
        {
            target = book.TargetAt(name[..slash], hasSeparateFiles: true);
            name = name[(slash + 1)..];
        }
        // TryAdd comes first because it is what records the request, even if the name needs no
        // further check. A name that is already recorded for this target isn't checked again.
        if (!target.UsedNames.TryAdd(name, (file, line)) || target.Recipes.ContainsKey(name) || name.Contains(':'))
            return;
        // The recipe "*" fits names that have none of their own. That is no error, but a whole
        // build mentions it, as the name could be misspelt.
        if (target.Find(name) is not { } family)
            build.Error(file, line, $"there is no recipe for the art \"{name}\" in {target.Path}");
        else if (build.Pace is Pace.Whole && family == target.Recipes.GetValueOrDefault("*"))
            Console.WriteLine(
                $"{file}({line}): art \"{name}\" of {target.Path} has no recipe and is drawn as its folder's others"
            );
    }
}
