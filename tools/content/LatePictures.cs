using ArtTool.Recipes;
using Common;

namespace ContentTool;

/// <summary>
/// The pictures of the first start, which are drawn a few at a time, beginning with those that the running game asks
/// for. A picture is moved to the data folder when it is complete, so drawing can stop at any time and continue later.
/// </summary>
sealed class LatePictures(Build build, RecipeBook book, DrawnPictures drawn, LatePictures.Baking bake)
{
    public delegate Dictionary<string, string> Baking(
        RecipeBook some,
        IReadOnlyDictionary<string, string> known,
        string folder
    );

    readonly string temporaryFolder = Path.Combine(build.StateFolder, "drawing");
    readonly List<string> allPaths =
    [
        .. book
            .Targets.Values.Where(static target => target.Path != "")
            .SelectMany(target =>
                target.HasSeparateFiles
                    ? book.Pictures(target).Select(picture => $"{target.Path}/{picture.Name}")
                    : [target.Path]
            ),
    ];

    List<string> Missing => [.. allPaths.Where(path => !drawn.Keys.ContainsKey(path))];

    public void Draw()
    {
        if (build.Pace == Pace.Login)
        {
            build.First.MarkMissing(Missing);
            using var progress = new ArtProgress(RecipesFor(IsLogin), nothingDrawn: true);
            Draw(IsLogin);
        }
        else if (build.Pace is Pace.Role or Pace.World)
            foreach (var group in build.First.Groups(build.Pace))
            {
                DrawRequested();
                Draw(group);
            }
        else
            while (!build.Failed && Missing.FindAll(IsDue) is { Count: > 0 } due)
            {
                DrawRequested();
                Draw(due.Take(Environment.ProcessorCount).ToHashSet().Contains);
            }
    }

    bool IsLogin(string path) => build.First.PaceOf(path) == Pace.Login;

    /// <summary>Returns whether this run must draw the picture. The last run draws everything that is left.</summary>
    bool IsDue(string path) => build.Pace == Pace.Rest || build.First.PaceOf(path) == build.Pace;

    /// <summary>Draws the pictures that the running game asks for, until it asks for no more.</summary>
    void DrawRequested()
    {
        while (!build.Failed)
        {
            var requested = MissingAssets
                .Requested(build.DataFolder)
                .Take(Environment.ProcessorCount)
                .ToHashSet(StringComparer.OrdinalIgnoreCase);
            if (!Missing.Exists(requested.Contains))
                return;
            Draw(requested.Contains);
        }
    }

    void Draw(Func<string, bool> wanted)
    {
        var paths = Missing.Where(wanted).ToHashSet();
        if (paths.Count == 0 || build.Failed)
            return;
        var made = bake(RecipesFor(paths.Contains), new Dictionary<string, string>(), temporaryFolder);
        foreach (var path in made.Keys)
        // Move the list of a sheet last: when the game finds it, the picture must be there too.
        foreach (var extension in new string[] { ".qoi", ".sheet" })
            if (File.Exists(Path.Combine(temporaryFolder, path + extension)))
                File.Move(
                    Path.Combine(temporaryFolder, path + extension),
                    build.Output(path + extension),
                    overwrite: true
                );
        drawn.Keep(drawn.Keys.Concat(made).ToDictionary());
        build.First.MarkDone(made.Keys);
    }

    /// <summary>
    /// Returns a recipe book with only the wanted pictures. It keeps the models of all others, which can be parts of
    /// these.
    /// </summary>
    RecipeBook RecipesFor(Func<string, bool> wanted)
    {
        var selected = new RecipeBook();
        var parts = selected.TargetAt(path: "");
        foreach (var (name, recipe) in book.Targets.Values.SelectMany(static target => target.Recipes))
            if (recipe.Painter is "model" or "look")
                parts.Recipes.TryAdd(name, recipe);
        foreach (var target in book.Targets.Values.Where(static target => target.Path != ""))
        {
            bool IsWanted(string name) => wanted(target.HasSeparateFiles ? $"{target.Path}/{name}" : target.Path);
            if (!book.Pictures(target).Any(picture => IsWanted(picture.Name)))
                continue;
            var selectedTarget = selected.TargetAt(target.Path, target.HasSeparateFiles);
            selectedTarget.PixelsPerUnit = target.PixelsPerUnit;
            selectedTarget.InScene = target.InScene;
            foreach (var (name, recipe) in target.Recipes)
                if (name.EndsWith('*') || IsWanted(name))
                    selectedTarget.Recipes.Add(name, recipe);
            foreach (var (name, usedAt) in target.UsedNames)
                if (IsWanted(name))
                    selectedTarget.UsedNames.Add(name, usedAt);
        }
        return selected;
    }
}
