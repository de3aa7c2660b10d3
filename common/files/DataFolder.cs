namespace Common;

/// <summary>
/// The folder with the packed content. It is beside the program, or in the source tree in which the program was built.
/// </summary>
public static class DataFolder
{
    const string PlainTables = "Config/Plain";

    /// <summary>The path of the folder with the packed content, or null if it wasn't found.</summary>
    public static string? Path { get; } = Find();

    /// <summary>The folder with the tables that <see cref="PlainTable"/> reads.</summary>
    public static string Tables => System.IO.Path.Combine(Path ?? "", PlainTables);

    static string? Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            foreach (var name in new[] { "data", System.IO.Path.Combine("artifacts", "data") })
                if (Directory.Exists(System.IO.Path.Combine(folder.FullName, name, "layouts")))
                    return System.IO.Path.Combine(folder.FullName, name);
        return null;
    }
}
