/*
 * Fetches an icon package with npm and copies the outlines of chosen icons into a text file with
 * one line per shape: the name, a tab and the path data. Add does the merging and calls Fetch,
 * which unpacks the one JSON file needed in a temporary folder. The npm command must be installed.
 */
using System.Diagnostics;
using System.Formats.Tar;
using System.IO.Compression;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace ArtTool;

/// <summary>
/// The public icon set that the game's shapes come from. It is downloaded only when somebody adds a shape.
/// </summary>
static partial class ShapePackage
{
    /// <summary>
    /// The version is fixed, so a name gives the same outline whenever it is added.
    /// </summary>
    const string Name = "@iconify-json/game-icons@1.2.4";

    /// <summary>
    /// The space before the d keeps attributes such as id="a" from matching.
    /// </summary>
    [GeneratedRegex(" d=\"([^\"]+)\"")]
    private static partial Regex Outline();

    /// <summary>
    /// Adds shapes of the icon set to a file. Returns false if some don't exist, and prints similar names.
    /// </summary>
    public static bool Add(string[] names, string file)
    {
        using var package = JsonDocument.Parse(Fetch());
        var icons = package.RootElement.GetProperty("icons");
        // Keyed by the text before the first tab, so adding a shape again replaces its line.
        // Ordinal order keeps the file sorted alike on all computers.
        var lines = new SortedDictionary<string, string>(StringComparer.Ordinal);
        if (File.Exists(file))
            foreach (var line in File.ReadLines(file))
                lines[line.Split('\t')[0]] = line;
        var allExist = true;
        // An icon can have several paths. Their data is joined by spaces, so "M0 0h9" and "M5 5h9"
        // become one outline.
        foreach (var name in names)
            if (icons.TryGetProperty(name, out var icon))
                lines[name] =
                    name
                    + "\t"
                    + string.Join(
                        ' ',
                        Outline().Matches(icon.GetProperty("body").GetString()!).Select(m => m.Groups[1].Value)
                    );
            else
            {
                allExist = false;
                // A name is similar if it contains any part of the wanted one: "broad-sword" finds
                // names with "broad" or "sword".
                var similar = icons
                    .EnumerateObject()
                    .Select(i => i.Name)
                    .Where(n => name.Split('-').Any(n.Contains))
                    .Take(12);
                Console.Error.WriteLine($"there is no shape \"{name}\"; similar: {string.Join(", ", similar)}");
            }
        // Written even if some names are missing, so the shapes that were found are kept.
        File.WriteAllLines(file, lines.Values);
        return allExist;
    }

    static byte[] Fetch()
    {
        var folder = Directory.CreateTempSubdirectory("shapes");
        try
        {
            using var npm = Process.Start(
                new ProcessStartInfo("npm", ["pack", "--silent", Name])
                {
                    WorkingDirectory = folder.FullName,
                    RedirectStandardOutput = true,
                }
            )!;
            // Npm prints the archive's file name. The output is read before waiting, because npm
            // could otherwise block on a full pipe and never exit.
            var archive = npm.StandardOutput.ReadToEnd().Trim();
            npm.WaitForExit();
            if (npm.ExitCode != 0)
                throw new InvalidOperationException("npm could not fetch " + Name);
            using var tar = new TarReader(
                new GZipStream(File.OpenRead(Path.Combine(folder.FullName, archive)), CompressionMode.Decompress)
            );
            while (tar.GetNextEntry() is { } entry)
                if (entry.Name == "package/icons.json")
                {
                    // Copied to memory, since the archive is deleted before the caller uses the
                    // bytes.
                    using var bytes = new MemoryStream();
                    entry.DataStream!.CopyTo(bytes);
                    return bytes.ToArray();
                }
            throw new InvalidOperationException("icons.json is missing in " + Name);
        }
        finally
        {
            // Runs on success and on failure. The reader belongs to the try block, so the archive
            // is already closed here.
            folder.Delete(recursive: true);
        }
    }
}
