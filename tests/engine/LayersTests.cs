/*
 * Compares the project references found below each listed folder with a table of allowed ones, and
 * collects the faults so that one failure names them all.
 */
using System.Xml.Linq;
using TestKit;
using Xunit;

/// <summary>
/// Tests that projects refer only to the projects that they may use. Any other reference would tie together layers that
/// must stay apart.
/// </summary>
public class LayersTests
{
    /// <summary>
    /// Maps a folder to the paths its projects may refer to, besides their own folder. An entry can
    /// be narrower than a layer: the server may use outside/battle but not the rest of outside. A
    /// new layer needs its own entry to be checked.
    /// </summary>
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
        var faults = new List<string>();
        foreach (var (folder, below) in allowed)
        foreach (
            var project in Directory.EnumerateFiles(
                Path.Combine(GameData.Root, folder),
                "*.csproj",
                SearchOption.AllDirectories
            )
        )
        foreach (var reference in XDocument.Load(project).Descendants("ProjectReference"))
        {
            var target = Path.GetRelativePath(
                GameData.Root,
                Path.GetFullPath(Path.Combine(Path.GetDirectoryName(project)!, reference.Attribute("Include")!.Value))
            );
            target = target.Replace('\\', '/');
            // The added slash makes whole folder names match, so "engine2/" does not pass as
            // "engine".
            if (!target.StartsWith(folder + "/") && !below.Any(b => target.StartsWith(b + "/")))
                faults.Add($"{Path.GetFileName(project)} must not know {target}");
        }
        Assert.Empty(faults);
    }
}
