namespace ContentTool.Texts;

/// <summary>A file of texts: a key, a comment for translators, and a column for each language.</summary>
sealed class TextFile
{
    const int FirstLanguage = 2;

    public string Path { get; }
    public string[] Languages { get; }
    public List<Row> Rows { get; } = [];

    TextFile(string path, string[] head) => (Path, Languages) = (path, head[FirstLanguage..]);

    public static TextFile Read(string path)
    {
        using var lines = File.ReadLines(path).GetEnumerator();
        var file = new TextFile(path, lines.MoveNext() ? lines.Current.Split('\t') : ["key", "comment"]);
        for (var line = 2; lines.MoveNext(); line++)
            if (lines.Current.Length > 0 && lines.Current[0] != '#') file.Rows.Add(new(file, line, lines.Current.Split('\t')));
        return file;
    }

    public sealed class Row(TextFile file, int line, string[] cells)
    {
        public string Key => cells[0];
        public int Line => line;
        /// <summary>A line break is written as \n.</summary>
        public string Text(string language) =>
            Array.IndexOf(file.Languages, language) is >= 0 and var at ? cells.ElementAtOrDefault(FirstLanguage + at)?.Replace("\\n", "\n") ?? "" : "";
    }
}
