namespace ContentTool;

/// <summary>Long texts in one file a language, such as the terms: contracts/LANGUAGE/NAME.txt.</summary>
sealed class ContractsStep : IStep
{
    const string Folder = "contracts";

    public void Run(Build build)
    {
        var files = build.Files(Folder, "*.txt");
        build.Once(Folder, files, () => files.Select(file =>
        {
            var path = $"Languages/{Path.GetFileName(Path.GetDirectoryName(file))}/Language/{Path.GetFileNameWithoutExtension(file)}";
            File.Copy(file, build.Output(path), true);
            return path;
        }).ToList());
    }
}
