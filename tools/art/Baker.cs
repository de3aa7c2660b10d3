using System.Collections.Concurrent;
using ArtTool.Output;
using ArtTool.Recipes;

namespace ArtTool;

/// <summary>
/// The build of all pictures that the recipes name or the game's content asks for. Only those that changed are written.
/// </summary>
public sealed class Baker(RecipeBook book, Palette colors, Shapes shapes, string fontFolder, string dataFolder)
{
    /// <summary>A file that is written if its key differs from that of the last run.</summary>
    /// <param name="Effort">A rough estimate of how long the picture takes to draw, compared with others.</param>
    readonly record struct Job(string Path, string Key, double Effort, bool IsSheet, Action Write);

    readonly PictureStore store = new(
        new Art(colors, shapes, book.FindModel, fontFolder),
        colors,
        shapes,
        book.FindModel
    );

    /// <summary>
    /// Draws all pictures whose recipes have changed since the last run, and deletes those that are no longer needed.
    /// </summary>
    /// <param name="previousKeys">Paths of the pictures that the last run wrote, each with a key of everything that it
    /// was drawn from.</param>
    /// <param name="fault">Called for every recipe that cannot be drawn.</param>
    /// <returns>The pictures of this run, in the same form.</returns>
    public Dictionary<string, string> Bake(
        IReadOnlyDictionary<string, string> previousKeys,
        Action<RecipeException> fault
    )
    {
        var writtenKeys = new ConcurrentDictionary<string, string>();
        var jobs = new List<Job>();
        foreach (var target in book.Targets.Values)
        {
            var pictures = book.Pictures(target).ToList();
            if (target.HasSeparateFiles)
                foreach (var picture in pictures)
                {
                    var path = $"{target.Path}/{picture.Name}";
                    jobs.Add(
                        new(path, store.KeyOf(picture.Recipe), EffortOf(picture.Recipe), IsSheet: false, () =>
                            WritePicture(path, picture.Recipe)
                        )
                    );
                }
            else if (pictures.Count > 0)
            {
                var key = target.PixelsPerUnit + string.Concat(pictures.Select(p => p.Name + store.KeyOf(p.Recipe)));
                var effort = pictures.Sum(p => EffortOf(p.Recipe));
                jobs.Add(new(target.Path, key, effort, IsSheet: true, () => WriteSheet(target, pictures, fault)));
            }
        }
        // Draw the sheets first: single pictures often show the same models, which are then already drawn. In both
        // groups the slowest pictures start first.
        foreach (var phase in jobs.GroupBy(job => job.IsSheet).OrderByDescending(phase => phase.Key))
            Parallel.ForEach(
                Partitioner.Create(
                    phase.OrderByDescending(job => job.Effort),
                    EnumerablePartitionerOptions.NoBuffering
                ),
                job =>
                {
                    try
                    {
                        if (
                            previousKeys.GetValueOrDefault(job.Path) != Shorten(job.Key)
                            || !File.Exists(FullPath(job.Path) + ".qoi")
                        )
                        {
                            Directory.CreateDirectory(Path.GetDirectoryName(FullPath(job.Path))!);
                            job.Write();
                        }
                        writtenKeys[job.Path] = Shorten(job.Key);
                    }
                    catch (RecipeException e)
                    {
                        fault(e);
                    }
                }
            );
        if (writtenKeys.Any(w => previousKeys.GetValueOrDefault(w.Key) != w.Value))
            store.DeleteOldestFiles();
        foreach (var obsoletePath in previousKeys.Keys.Where(k => !writtenKeys.ContainsKey(k)))
        {
            File.Delete(FullPath(obsoletePath) + ".qoi");
            File.Delete(FullPath(obsoletePath) + ".sheet");
        }
        return new(writtenKeys);
    }

    /// <summary>Returns a rough estimate of how long the picture takes to draw, compared with others.</summary>
    static double EffortOf(Recipe recipe)
    {
        double Pixels(string defaultSize) =>
            recipe.Numbers(recipe.Text("size", defaultSize)) is [var wide, var high, ..] ? wide * high : 0;
        return recipe.Painter switch
        {
            "room" => 3 * Pixels("1280x720"),
            "scene" or "cityground" => 2 * Pixels("1280x720"),
            "model" => 4 * Pixels("128x128"),
            "hero" or "bust" => 1e6,
            _ => 0,
        };
    }

    /// <summary>Replaces a long key by its hash, because the keys of all pictures are kept in one file.</summary>
    static string Shorten(string key) =>
        key.Length <= 64
            ? key
            : Convert.ToHexString(
                System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(key))
            );

    string FullPath(string path) => Path.Combine(dataFolder, path);

    void WritePicture(string path, Recipe recipe)
    {
        var picture = store.Get(recipe);
        if (picture.Cuts.Length > 0)
            SheetFile.WriteCuts(FullPath(path), picture);
        File.WriteAllBytes(FullPath(path) + ".qoi", QoiFile.Bytes(picture.Pixels));
        picture.Pixels.Dispose();
    }

    void WriteSheet(Target target, List<NamedRecipe> recipes, Action<RecipeException> fault)
    {
        var pictures = new (string, Paint.Picture)[recipes.Count];
        var isComplete = true;
        Parallel.For(0, recipes.Count, i =>
        {
            // Trim only the pictures of scenes, which are shown in their own size. The interface and the map stretch
            // pictures to a given size.
            try
            {
                pictures[i] = (
                    recipes[i].Name,
                    target.InScene ? store.Get(recipes[i].Recipe).Trimmed() : store.Get(recipes[i].Recipe)
                );
            }
            catch (RecipeException e)
            {
                fault(e);
                isComplete = false;
            }
        });
        if (!isComplete)
            return;
        SheetFile.Write(FullPath(target.Path), pictures, target.PixelsPerUnit);
        foreach (var (_, picture) in pictures)
            picture.Pixels.Dispose();
    }
}
