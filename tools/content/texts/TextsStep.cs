/*
 * Turns the tab-separated texts of each table into one file of key=text lines per table and
 * language, and word lists into plain files. Run reads everything first, then writes the report of
 * open translations, registers the keys with the build, and hands the packing of each table to
 * Build.Once. Pack checks a table's own rows and its translations before it writes. Problems go to
 * build.Error, so a single run can report many of them.
 */
using System.Text;
using System.Text.RegularExpressions;
using Ordovan.GameLogic.Manager;

namespace ContentTool.Texts;

/// <summary>
/// The build step that checks and packs the texts in content/texts, which has a folder for each of the game's text
/// tables, and in it a file for each feature. Texts there are in three languages. One without words, such as "{0} /
/// {1}", is only needed in English. The other languages are <see cref="Translations"/>.
/// </summary>
sealed partial class TextsStep : IStep
{
    const string English = "English";
    const string Names = Translations.Folder + "/languages.tsv";
    const string NamesTable = "UiString";

    public void Run(Build build)
    {
        // The folder that directly holds a file names its table, so all files in one folder share
        // one set of keys.
        var tables = build
            .Files("texts", "*.tsv")
            .GroupBy(file => Path.GetFileName(Path.GetDirectoryName(file)!))
            .ToDictionary(t => t.Key, t => t.Select(TextFile.Read).ToList());
        foreach (var file in tables.Values.SelectMany(static files => files))
            if (!file.Languages.SequenceEqual(TextFile.Written))
                build.Error(
                    file.Path,
                    line: 1,
                    $"its languages should be called {string.Join(", ", TextFile.Written)}"
                );
        var translations = new Translations(build);
        // A key that stands twice would make ToDictionary throw, so only its first row counts
        // here. Check reports the duplicate later.
        File.WriteAllLines(
            build.Output(Translations.Report),
            translations.ListUntranslated(
                tables
                    .SelectMany(table =>
                        table.Value.SelectMany(static file => file.Rows).Select(row => (table.Key, Row: row))
                    )
                    .DistinctBy(static text => (text.Key, text.Row.Key))
                    .ToDictionary(static text => (text.Key, text.Row.Key), static text => text.Row.Text(English))
            )
        );
        // The names join only now, because their file has a column for every language: the header
        // check above would reject it, and the report would count its texts as missing
        // translations. The table must already exist, since the indexer throws otherwise.
        tables[NamesTable].Add(TextFile.ReadNames(Path.Combine(build.ContentFolder, Names)));
        foreach (var (table, files) in tables)
        {
            // The keys are filled in outside the function given to Once, so they are there whether
            // or not that function runs.
            build.TextsByTable[table] = [.. files.SelectMany(file => file.Rows).Select(row => row.Key)];
            foreach (var file in files)
            foreach (var row in file.Rows)
                build.Texts.Add(row.Key, file.Path, row.Line);
            build.Once("texts." + table, files.Select(file => file.Path).Concat(translations.FilesOf(table)), () =>
                Pack(build, table, files, translations)
            );
        }
        var filters = build.Files("texts", "*.txt");
        build.Once("texts.filter", filters, () => filters.Select(file => PackWords(build, file)));
    }

    /// <summary>Packs a list of forbidden words, one per line.</summary>
    static string PackWords(Build build, string file)
    {
        var path = "Languages/" + Path.GetFileNameWithoutExtension(file);
        File.WriteAllText(build.Output(path), string.Join("\r\n", File.ReadLines(file).Where(word => word.Length > 0)));
        return path;
    }

    static List<string> Pack(Build build, string table, List<TextFile> files, Translations translations)
    {
        Check(build, files);
        translations.Check(build, table);
        var written = new List<string>();
        foreach (var language in Common.Languages.All.Select(static language => language.Name))
        {
            var text = new StringBuilder();
            foreach (var row in files.SelectMany(file => file.Rows))
            {
                // Line breaks inside a text are a bare \n, while each entry ends with \r\n, which
                // keeps the two apart.
                var shown = TextIn(language, row);
                if (shown.Length > 0)
                    text.Append(row.Key).Append('=').Append(shown).Append("\r\n");
            }
            var path = $"Languages/{language}/Language/{table}";
            File.WriteAllText(build.Output(path), text.ToString());
            written.Add(path);
        }
        return written;

        // Returns the text in this language, or the English one if nobody has translated it.
        string TextIn(string language, TextFile.Row row)
        {
            var english = row.Text(English);
            var translated = row.Text(language);
            // A language without a column in this file gives an empty text, and so does an empty
            // cell. Both lead here.
            if (translated.Length == 0)
                translated = translations.Text(language, table, row.Key, english);
            return translated.Length > 0 ? translated : english;
        }
    }

    static void Check(Build build, List<TextFile> files)
    {
        var keys = new Dictionary<int, (string Key, string Place)>();
        foreach (var file in files)
        foreach (var row in file.Rows)
        {
            var place = $"{file.Path}({row.Line})";
            // Keys are compared by their hash, so two different keys with the same hash also
            // clash. The first one stays in the dictionary, and later ones are reported against
            // it.
            if (!keys.TryAdd(TextTable.HashOf(row.Key), (row.Key, place)))
            {
                var (other, otherPlace) = keys[TextTable.HashOf(row.Key)];
                build.Error(
                    file.Path,
                    row.Line,
                    other == row.Key
                        ? $"\"{row.Key}\" stands twice; also in {otherPlace}"
                        : $"\"{row.Key}\" cannot be told from \"{other}\" in {otherPlace}; rename one"
                );
            }
            // In a packed line such as a=b=c, nobody could tell where the key ends. A text that
            // begins with an equals sign is refused below for the same reason.
            if (row.Key.Contains('='))
                build.Error(file.Path, row.Line, "a key cannot hold an equals sign");
            var english = row.Text(English);
            if (english.Length == 0)
                build.Error(file.Path, row.Line, $"\"{row.Key}\" has no English text");
            foreach (var language in file.Languages)
            {
                var text = row.Text(language);
                if (text.Length == 0 && HasWords(english))
                    build.Error(file.Path, row.Line, $"{language}: \"{row.Key}\" has no text");
                if (text.StartsWith('='))
                    build.Error(file.Path, row.Line, $"{language}: a text cannot begin with an equals sign");
                // An empty text is skipped, as Pack replaces it.
                if (text.Length > 0 && !SamePlaceholders(text, english))
                    build.Error(
                        file.Path,
                        row.Line,
                        $"{language}: the placeholders of \"{row.Key}\" are not those of the English text"
                    );
            }
        }
    }

    /// <summary>
    /// "{0} / {1}" leaves " / ", which has no letter, so the result is false;
    /// "&lt;b&gt;OK&lt;/b&gt;" leaves "OK" and gives true.
    /// </summary>
    public static bool HasWords(string text) => Mark().Replace(text, "").Any(char.IsLetter);

    /// <summary>
    /// Order and repetition don't matter: "{1} {0} {0}" matches "{0} {1}". The format does, so
    /// "{0:N0}" differs from "{0}".
    /// </summary>
    public static bool SamePlaceholders(string one, string other) => Placeholders(one).SetEquals(Placeholders(other));

    static HashSet<string> Placeholders(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\{\d[^}]*\}")]
    private static partial Regex Placeholder();

    /// <summary>Matches placeholders and tags.</summary>
    [GeneratedRegex(@"\{\d[^}]*\}|<[^>]*>")]
    private static partial Regex Mark();
}
