using ArtTool.Recipes;

namespace ContentTool;

/// <summary>
/// The progress of drawing, which is printed from time to time, because drawing all pictures takes minutes.
/// </summary>
sealed class ArtProgress : IDisposable
{
    static readonly TimeSpan interval = TimeSpan.FromSeconds(10);

    /// <summary>
    /// The cache of finished pictures. The time of a file is updated whenever its picture is drawn or used again.
    /// </summary>
    static readonly DirectoryInfo store = new(
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "ordovan-art")
    );

    /// <summary>
    /// The length of a finished picture's file name. While a file is being written, its name is longer.
    /// </summary>
    const int NameLength = 24;

    readonly DateTime start = DateTime.UtcNow;
    readonly int pictures;
    readonly Timer timer;

    /// <param name="nothingDrawn">Whether nothing has been drawn yet. Otherwise the total is unknown, because only
    /// changed pictures are drawn.</param>
    public ArtProgress(RecipeBook book, bool nothingDrawn)
    {
        // Several names can stand for the same picture, so count it only once.
        if (nothingDrawn)
            pictures = book
                .Targets.Values.SelectMany(book.Pictures)
                .Select(static p => (p.Recipe.Seed, p.Recipe.ToString()))
                .Distinct()
                .Count();
        timer = new(_ => PrintProgress(), null, interval, interval);
    }

    public void Dispose() => timer.Dispose();

    void PrintProgress()
    {
        try
        {
            var done = store
                .EnumerateFiles()
                .Count(file => file.Name.Length == NameLength && file.LastWriteTimeUtc >= start);
            // The number is limited, because another build could be drawing at the same time.
            if (pictures == 0)
                Console.WriteLine($"Drawing pictures that have changed: {done} so far");
            else
                Console.WriteLine($"Drawing picture {Math.Min(done + 1, pictures)} of {pictures}");
        }
        catch (IOException) { } // a file was deleted meanwhile: try again next time
    }
}
