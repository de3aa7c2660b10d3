namespace ContentTool.Texts;

/// <summary>
/// A file of texts. A line has a key, a comment for translators, and the text in each language that is always written
/// together with the key.
/// </summary>
sealed class TextFile
{
    const int FirstLanguage = 2;

    /// <summary>
    /// Languages in which every new text is written together with its key. The texts of all others are in
    /// content/translations.
    /// </summary>
    public static readonly string[] Written = ["English", "China", "Germany"];

    public string Path { get; }
    public string[] Languages { get; }
    public List<Row> Rows { get; } = [];

    TextFile(string path, string[] head)
    {
        Path = path;
        Languages = head[FirstLanguage..];
    }

    public static TextFile Read(string path)
    {
        using var lines = File.ReadLines(path).GetEnumerator();
        var file = new TextFile(path, lines.MoveNext() ? lines.Current.Split('\t') : ["key", "comment"]);
        for (var line = 2; lines.MoveNext(); line++)
            if (lines.Current.Length > 0 && lines.Current[0] != '#')
                file.Rows.Add(new(file, line, lines.Current.Split('\t')));
        return file;
    }

    /// <summary>
    /// Reads the table with the names of all languages. Each row has them in one language: the row "English" has
    /// "Russian", "French" and so on. These texts are the same whatever language the client has.
    /// </summary>
    public static TextFile ReadNames(string path)
    {
        var lines = File.ReadAllLines(path).Select(static line => line.Split('\t')).ToList();
        var all = Common.Languages.All;
        var file = new TextFile(path, ["key", "comment", .. all.Select(static language => language.Name)]);
        for (var line = 1; line < lines.Count; line++)
            foreach (var (name, column) in lines[0].Select(static (name, at) => (name, at)).Skip(1))
                if (
                    all.FirstOrDefault(language => language.Name == lines[line][0]) is { } speaker
                    && lines[line].ElementAtOrDefault(column) is { Length: > 0 } text
                )
                    file.Rows.Add(
                        new(
                            file,
                            line + 1,
                            [$"SystemSettingLanguage{speaker.Number}_{name}", "", .. all.Select(_ => text)]
                        )
                    );
        return file;
    }

    public sealed class Row(TextFile file, int line, string[] cells)
    {
        public string Key => cells[0];
        public int Line => line;

        /// <summary>Returns the text in a language; empty if there is none. The file has line breaks as \n.</summary>
        public string Text(string language)
        {
            var column = Array.IndexOf(file.Languages, language);
            return column < 0 ? "" : cells.ElementAtOrDefault(FirstLanguage + column)?.Replace("\\n", "\n") ?? "";
        }
    }
}
