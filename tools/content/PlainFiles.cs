namespace ContentTool;

/// <summary>Files that the game reads as they are.</summary>
sealed class PlainFiles : IStep
{
    static readonly string[] folders = ["layouts", "fonts", "shaders", "effects", "packs", "scenes"];

    public void Run(Build build)
    {
        foreach (var folder in folders)
        {
            var files = build.Files(folder, "*");
            build.Once(folder, files, () => files.Select(file =>
            {
                var path = Path.GetRelativePath(build.ContentFolder, file);
                File.Copy(file, build.Output(path), true);
                return path;
            }).ToList());
        }
    }
}
