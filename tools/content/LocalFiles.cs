using System.Xml;
using System.Xml.Linq;
using ContentTool.Texts;

namespace ContentTool;

/// <summary>
/// The files that the launcher reads first: the version, the update servers and its own texts. With a mistake here, the
/// game would never get past its first picture, so it fails the build.
/// </summary>
sealed class LocalFiles : IStep
{
    const string Folder = "local";
    const string Version = "Version.txt";
    const string English = "English.txt";
    const int VersionFields = 7;

    public void Run(Build build)
    {
        var files = build.Files(Folder, "*");
        foreach (var needed in new string[] { Version, "Login.xml", English })
            if (!files.Exists(f => Path.GetFileName(f) == needed))
                build.Error(Path.Combine(build.ContentFolder, Folder), line: 1, $"{needed} is missing");

        // The launcher's own texts, in each language
        var keysByFile = files
            .Where(f => f.EndsWith(".txt", StringComparison.Ordinal) && Path.GetFileName(f) != Version)
            .ToDictionary(f => f, f => File.ReadLines(f).Select(line => line.Split('=')[0]).ToHashSet());
        foreach (
            var (file, keys) in keysByFile.Where(static language =>
                TextFile.Written.Contains(Path.GetFileNameWithoutExtension(language.Key))
            )
        )
        foreach (var key in keysByFile.Values.SelectMany(all => all).Distinct().Where(key => !keys.Contains(key)))
            build.Error(file, line: 1, $"\"{key}\" is missing, which other languages have");

        build.Once(Folder, files, () => files
                .Select(file =>
                {
                    var path = Path.GetRelativePath(build.ContentFolder, file);
                    File.WriteAllText(build.Output(path), CheckFile(build, file, File.ReadAllText(file)));
                    return path;
                })
                .Concat(WriteTranslations(build, files))
                .ToList());
    }

    /// <summary>
    /// Writes the launcher's texts for every language. Texts that aren't translated yet are in English.
    /// </summary>
    static IEnumerable<string> WriteTranslations(Build build, List<string> files)
    {
        var english = File.ReadAllLines(files.First(static file => Path.GetFileName(file) == English));
        foreach (var language in Translations.Languages)
        {
            var path = $"{Folder}/config/{language}.txt";
            var translated = files.Find(file => Path.GetFileNameWithoutExtension(file) == language) is { } file
                ? File.ReadAllLines(file)
                : [];
            var translatedKeys = translated.Select(Key).ToHashSet();
            File.WriteAllText(
                build.Output(path),
                string.Join("\r\n", translated.Concat(english.Where(line => !translatedKeys.Contains(Key(line)))))
                    + "\r\n"
            );
            yield return path;
        }

        static string Key(string line) => line.Split('=')[0];
    }

    static string CheckFile(Build build, string file, string text)
    {
        if (Path.GetFileName(file) == Version)
        {
            text = text.Trim();
            if (text.Split('|').Length < VersionFields)
                build.Error(file, line: 1, $"needs {VersionFields} fields joined by |");
        }
        else if (file.EndsWith(".xml", StringComparison.Ordinal))
        {
            try
            {
                XDocument.Parse(text);
            }
            catch (XmlException e)
            {
                build.Error(file, e.LineNumber, e.Message);
            }
        }
        else
        {
            // The game's text files need CR LF at the end of each line. Convert them here, so that nobody has to care
            // about it.
            text = text.ReplaceLineEndings("\r\n");
            var keys = new HashSet<string>();
            var lines = text.Split("\r\n");
            for (var i = 0; i < lines.Length; i++)
                if (lines[i].Length > 0 && !keys.Add(lines[i].Split('=')[0]))
                    build.Error(file, i + 1, "this key stands further up already");
        }
        return text;
    }
}
