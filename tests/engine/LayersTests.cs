using System.Xml.Linq;
using Xunit;

/// <summary>
/// Tests that projects refer only to the projects that they may use. Any other reference would tie together layers that
/// must stay apart.
/// </summary>
public class LayersTests
{
    static readonly Dictionary<string, string[]> allowed = new()
    {
        ["engine"] = [],
        ["common"] = [],
        ["outside"] = ["common"],
        ["client"] = ["engine", "common", "outside"],
        ["server"] = ["common", "outside/battle", "tools/records"],
    };

    [Fact]
    public void Projects_know_only_the_layers_below_them()
    {
        var root = RootFolder();
        var faults = new List<string>();
        foreach (var (folder, below) in allowed)
        foreach (
            var project in Directory.EnumerateFiles(Path.Combine(root, folder), "*.csproj", SearchOption.AllDirectories)
        )
        foreach (var reference in XDocument.Load(project).Descendants("ProjectReference"))
        {
            var target = Path.GetRelativePath(
                root,
                Path.GetFullPath(Path.Combine(Path.GetDirectoryName(project)!, reference.Attribute("Include")!.Value))
            );
            target = target.Replace('\\', '/');
            if (!target.StartsWith(folder + "/") && !below.Any(b => target.StartsWith(b + "/")))
                faults.Add($"{Path.GetFileName(project)} must not know {target}");
        }
        Assert.Empty(faults);
    }

    static string RootFolder()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Ordovan.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }
}
