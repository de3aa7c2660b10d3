namespace ContentTool;

/// <summary>Files that the game reads without any change.</summary>
sealed class PlainFiles : IStep
{
    static readonly string[] folders = ["layouts", "fonts", "shaders", "effects", "packs", "scenes", Shop];

    // The file shop_item_full.xml lies among the tables, where the game looks for it.
    const string Shop = "shop";
    const string Tables = "Config/Xml";

    public void Run(Build build)
    {
        foreach (var folder in folders)
        {
            var files = build.Files(folder, "*");
            build.Once(folder, files, () => files
                    .Select(file =>
                    {
                        var path =
                            folder == Shop
                                ? Path.Combine(Tables, Path.GetFileName(file))
                                : Path.GetRelativePath(build.ContentFolder, file);
                        File.Copy(file, build.Output(path), overwrite: true);
                        return path;
                    })
                    .ToList());
        }
    }
}
