using System.Xml;
using System.Xml.Linq;

namespace ContentTool;

/// <summary>
/// What the launcher reads before anything else: the version, the update servers and its own words. A mistake here would show
/// only as a game that never gets past its first picture, so it stops the build.
/// </summary>
sealed class LocalFiles : IStep
{
    const string Folder = "local";
    const int VersionFields = 7;

    public void Run(Build build)
    {
        var files = build.Files(Folder, "*");
        foreach (var needed in (string[])["Version.txt", "Login.xml", "English.txt"])
            if (!files.Exists(f => Path.GetFileName(f) == needed)) build.Error(Path.Combine(build.ContentFolder, Folder), 1, $"{needed} is missing");

        build.Once(Folder, files, () => files.Select(file =>
        {
            var path = Path.GetRelativePath(build.ContentFolder, file);
            File.WriteAllText(build.Output(path), Checked(build, file, File.ReadAllText(file)));
            return path;
        }).ToList());
    }

    static string Checked(Build build, string file, string text)
    {
        if (Path.GetFileName(file) == "Version.txt")
        {
            text = text.Trim();
            if (text.Split('|').Length < VersionFields) build.Error(file, 1, $"needs {VersionFields} fields joined by |");
        }
        else if (file.EndsWith(".xml", StringComparison.Ordinal))
        {
            try { XDocument.Parse(text); }
            catch (XmlException e) { build.Error(file, e.LineNumber, e.Message); }
        }
        else
        {
            // The game's text files end their lines in CR LF; people need not think of it.
            text = text.ReplaceLineEndings("\r\n");
            var keys = new HashSet<string>();
            var lines = text.Split("\r\n");
            for (var i = 0; i < lines.Length; i++)
                if (lines[i].Length > 0 && !keys.Add(lines[i].Split('=')[0])) build.Error(file, i + 1, "this key stands further up already");
        }
        return text;
    }
}
