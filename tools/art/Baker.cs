using System.Collections.Concurrent;
using ArtTool.Output;
using ArtTool.Recipes;

namespace ArtTool;

/// <summary>
/// The build of all pictures that the recipes name or the game's content asks for. Only those that changed are written.
/// </summary>
public sealed class Baker(RecipeBook book, Palette colors, Shapes shapes, string fontFolder, string dataFolder)
{
    readonly PictureStore store = new(new Art(colors, shapes, book.Model, fontFolder), colors, shapes, book.Model);

    /// <param name="known">Paths of the pictures that the last run wrote, each with a key of everything that it was
    /// drawn from.</param>
    /// <param name="fault">Called for every recipe that cannot be drawn.</param>
    /// <returns>The pictures of this run, in the same form.</returns>
    public Dictionary<string, string> Bake(IReadOnlyDictionary<string, string> known, Action<RecipeException> fault)
    {
        var written = new ConcurrentDictionary<string, string>();
        var work = new List<(string Path, string Key, double Effort, Action Write)>();
        foreach (var target in book.Targets.Values)
        {
            var pictures = book.Pictures(target).ToList();
            if (target.Each)
                foreach (var p in pictures)
                    work.Add(
                        ($"{target.Path}/{p.Name}", store.KeyOf(p.Recipe), EffortOf(p.Recipe), () =>
                            WritePicture($"{target.Path}/{p.Name}", p.Recipe)
                        )
                    );
            else if (pictures.Count > 0)
                work.Add(
                    (
                        target.Path,
                        target.PixelsPerUnit + string.Concat(pictures.Select(p => p.Name + store.KeyOf(p.Recipe))),
                        pictures.Sum(p => EffortOf(p.Recipe)),
                        () => WriteSheet(target, pictures, fault)
                    )
                );
        }
        // Draw the sheets first: single pictures often show the same models, which are then already drawn. In both
        // groups the slowest pictures start first.
        foreach (
            var phase in work.GroupBy(w => book.Targets.TryGetValue(w.Path, out var t) && !t.Each ? 0 : 1)
                .OrderBy(p => p.Key)
        )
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
                            known.GetValueOrDefault(job.Path) != Short(job.Key)
                            || !File.Exists(Full(job.Path) + ".qoi")
                        )
                        {
                            Directory.CreateDirectory(Path.GetDirectoryName(Full(job.Path))!);
                            job.Write();
                        }
                        written[job.Path] = Short(job.Key);
                    }
                    catch (RecipeException e)
                    {
                        fault(e);
                    }
                }
            );
        if (written.Any(w => known.GetValueOrDefault(w.Key) != w.Value))
            store.Tidy();
        foreach (var gone in known.Keys.Where(k => !written.ContainsKey(k)))
        {
            File.Delete(Full(gone) + ".qoi");
            File.Delete(Full(gone) + ".sheet");
        }
        return new(written);
    }

    /// <summary>Returns a rough estimate of how long the picture takes to draw, compared with others.</summary>
    static double EffortOf(Recipe recipe)
    {
        double Pixels(string usual) =>
            recipe.Numbers(recipe.Text("size", usual)) is [var wide, var high, ..] ? wide * high : 0;
        return recipe.Painter switch
        {
            "room" => 3 * Pixels("1280x720"),
            "scene" or "cityground" => 2 * Pixels("1280x720"),
            "model" => 4 * Pixels("128x128"),
            "hero" or "bust" => 1e6,
            _ => 0,
        };
    }

    static string Short(string key) =>
        key.Length <= 64
            ? key
            : Convert.ToHexString(
                System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(key))
            );

    string Full(string path) => Path.Combine(dataFolder, path);

    void WritePicture(string path, Recipe recipe)
    {
        var picture = store.Get(recipe);
        if (picture.Cuts.Length > 0)
            SheetFile.WriteCuts(Full(path), picture);
        File.WriteAllBytes(Full(path) + ".qoi", QoiFile.Bytes(picture.Pixels));
        picture.Pixels.Dispose();
    }

    void WriteSheet(Target target, List<Wanted> wanted, Action<RecipeException> fault)
    {
        var drawn = new (string, Paint.Picture)[wanted.Count];
        var whole = true;
        Parallel.For(0, wanted.Count, i =>
        {
            // Trim only the pictures of scenes, which are shown in their own size. The interface and the map stretch
            // pictures to a given size.
            try
            {
                drawn[i] = (
                    wanted[i].Name,
                    target.InScene ? store.Get(wanted[i].Recipe).Trimmed() : store.Get(wanted[i].Recipe)
                );
            }
            catch (RecipeException e)
            {
                fault(e);
                whole = false;
            }
        });
        if (!whole)
            return;
        SheetFile.Write(Full(target.Path), drawn, target.PixelsPerUnit);
        foreach (var (_, picture) in drawn)
            picture.Pixels.Dispose();
    }
}
