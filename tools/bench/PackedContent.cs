namespace Bench;

/// <summary>The place of the content that benchmarks load.</summary>
static class PackedContent
{
    /// <summary>The folder with the game's packed content.</summary>
    public static string Folder { get; } = Find();

    static string Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            var data = Path.Combine(at.FullName, "artifacts", "data");
            if (Directory.Exists(data))
                return data;
        }
        throw new DirectoryNotFoundException("artifacts/data is missing");
    }
}
