using ArtTool.Recipes;

namespace ContentTool;

/// <summary>Says now and then how far the pictures are: drawing all of them takes minutes.</summary>
sealed class ArtProgress : IDisposable
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(10);
    /// <summary>Where finished pictures are kept for the next build. Each is touched when it is drawn or used again.</summary>
    static readonly DirectoryInfo store = new(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "ordovan-art"));
    const int NameLength = 24;

    readonly DateTime start = DateTime.UtcNow;
    readonly int pictures;
    readonly Timer timer;

    /// <param name="all">Nothing is drawn yet. Else nobody knows how many pictures have changed.</param>
    public ArtProgress(RecipeBook book, bool all)
    {
        // Several names may stand for one picture.
        if (all) pictures = book.Targets.Values.SelectMany(book.Pictures).Select(static p => (p.Recipe.Seed, p.Recipe.ToString())).Distinct().Count();
        timer = new(_ => Tell(), null, pause, pause);
    }

    public void Dispose() => timer.Dispose();

    void Tell()
    {
        try
        {
            var done = store.EnumerateFiles().Count(file => file.Name.Length == NameLength && file.LastWriteTimeUtc >= start);
            // Another build beside this one may draw too.
            if (pictures == 0) Console.WriteLine($"Drawing pictures that have changed: {done} so far");
            else Console.WriteLine($"Drawing picture {Math.Min(done + 1, pictures)} of {pictures}");
        }
        catch (IOException) { }                                 // a file went away meanwhile: said next time
    }
}
