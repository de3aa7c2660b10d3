namespace ContentTool.Texts;

/// <summary>
/// Texts that translators add later, in content/translations/LANGUAGE/TABLE/FEATURE.tsv, each with the English text
/// that it was made from. Without a translation, the game shows the English text. The build counts what is missing, but
/// doesn't fail.
/// </summary>
sealed class Translations
{
    public const string Folder = "translations";

    /// <summary>A file below the data folder, with a line for each language in which something is left to do.</summary>
    public const string Report = ".built/translations.txt";

    const int MaxNamedKeys = 3;

    readonly Dictionary<(string Language, string Table, string Key), Entry> entries = [];
    readonly ILookup<string, string> files;

    public static IEnumerable<string> Languages =>
        Common.Languages.All.Select(static language => language.Name).Except(TextFile.Written);

    public Translations(Build build)
    {
        // Files outside the folders of tables hold no translations, such as the list with the names of all languages.
        var found = build
            .Files(Folder, "*.tsv")
            .Select(file =>
                (
                    File: file,
                    Parts: Path.GetRelativePath(Path.Combine(build.ContentFolder, Folder), file)
                        .Split(Path.DirectorySeparatorChar)
                )
            )
            .Where(static at => at.Parts.Length == 3)
            .ToList();
        files = found.ToLookup(static at => at.Parts[1], static at => at.File);
        foreach (var (file, (language, table)) in found.Select(static at => (at.File, (at.Parts[0], at.Parts[1]))))
        {
            if (!Languages.Contains(language))
                build.Error(
                    file,
                    line: 1,
                    $"the game knows no language \"{language}\"; common/text/Languages.cs lists them"
                );
            var line = 1;
            foreach (var cells in File.ReadLines(file).Skip(1).Select(static text => text.Split('\t')))
            {
                line++;
                if (cells[0].Length == 0 || cells[0][0] == '#')
                    continue;
                if (cells.Length != 3)
                    build.Error(file, line, "needs a key, the English text and its translation");
                else if (
                    !entries.TryAdd(
                        (language, table, cells[0]),
                        new(cells[1].Replace("\\n", "\n"), cells[2].Replace("\\n", "\n"), file, line)
                    )
                )
                    build.Error(file, line, $"\"{cells[0]}\" stands twice");
            }
        }
    }

    public IEnumerable<string> FilesOf(string table) => files[table];

    /// <summary>
    /// Returns a translation; empty if there is none, or if the English text has different placeholders by now.
    /// </summary>
    public string Text(string language, string table, string key, string english) =>
        entries.TryGetValue((language, table, key), out var entry)
        && (entry.English == english || TextsStep.SamePlaceholders(entry.Text, english))
            ? entry.Text
            : "";

    public void Check(Build build, string table)
    {
        foreach (var ((language, _, key), entry) in entries.Where(entry => entry.Key.Table == table))
        {
            if (entry.Text.StartsWith('='))
                build.Error(entry.File, entry.Line, $"{language}: a text cannot begin with an equals sign");
            if (entry.Text.Length > 0 && !TextsStep.SamePlaceholders(entry.Text, entry.English))
                build.Error(
                    entry.File,
                    entry.Line,
                    $"{language}: the placeholders of \"{key}\" are not those of the English text"
                );
        }
    }

    /// <summary>Returns a line for each language whose translations are incomplete or out of date.</summary>
    /// <param name="english">All English texts, by table and key. Those without words need no translation.</param>
    public IEnumerable<string> ListUntranslated(IReadOnlyDictionary<(string Table, string Key), string> english)
    {
        foreach (var language in Languages)
        {
            var own = entries
                .Where(entry => entry.Key.Language == language)
                .ToDictionary(entry => (entry.Key.Table, entry.Key.Key), entry => entry.Value);
            var missing = english.Count(text =>
                TextsStep.HasWords(text.Value) && own.GetValueOrDefault(text.Key) is not { Text.Length: > 0 }
            );
            var outdated = own.Count(text => english.TryGetValue(text.Key, out var now) && now != text.Value.English);
            var withoutKey = own.Keys.Where(key => !english.ContainsKey(key)).Select(static key => key.Key).ToList();
            var parts = new List<string>();
            if (missing > 0)
                parts.Add($"{missing} missing");
            if (outdated > 0)
                parts.Add($"{outdated} made from an older English text");
            if (withoutKey.Count > 0)
                parts.Add(
                    $"{withoutKey.Count} whose key is gone ({string.Join(", ", withoutKey.Take(MaxNamedKeys))}{(withoutKey.Count > MaxNamedKeys ? ", ..." : "")})"
                );
            if (parts.Count > 0)
                yield return $"texts in {language}: {string.Join(", ", parts)}";
        }
    }

    sealed record Entry(string English, string Text, string File, int Line);
}
