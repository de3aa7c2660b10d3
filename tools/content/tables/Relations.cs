/*
 * Tests the loaded tables against the relations file line by line, and reports to the build what
 * doesn't fit. Check chooses the test from the third field of a line: CheckKey, CheckTexts or
 * CheckRows, which then go through the rows or cells of the named table. The values that a target
 * permits are collected by Values and kept for later lines. Check has to run before TextTables is
 * read, because nothing else fills that dictionary.
 */
using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>
/// The check of what content/schema/relations.tsv says about the tables: which columns are keys, and which name a row
/// of another table or a text. A cell may hold several names between commas or semicolons, each with further values
/// behind colons.
/// </summary>
sealed class Relations(
    Build build,
    IReadOnlyDictionary<string, SourceTable> tables,
    IReadOnlyDictionary<string, HashSet<string>> texts
)
{
    const string Key = "key";
    const string TextPrefix = "text ";

    /// <summary>
    /// Filled by Values, with one set for each target such as "Hero.ID", so that several relations
    /// to the same target collect its cells only once.
    /// </summary>
    readonly Dictionary<string, HashSet<string>> values = [];

    /// <summary>
    /// The columns that relations.tsv lists as text keys, each with its text table and the line in that file.
    /// </summary>
    public Dictionary<(string Table, string Column), (string Texts, int Line)> TextTables { get; } = [];

    public void Check(string file)
    {
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            // The counter goes up before any test, so the heading, blank lines and comments count
            // too, and errors show the real line of the file.
            if (++line == 1 || text.Length == 0 || text[0] == '#')
                continue;
            if (text.Split('\t') is not [var table, var column, var target])
            {
                build.Error(file, line, "a line has a table, a column and what it refers to");
                continue;
            }
            // A table without a source has no rows to check. Generated tables are in the
            // dictionary too, so their columns can also be listed.
            if (!tables.TryGetValue(table, out var source))
                continue;
            if (target == Key)
                CheckKey(source, column);
            else if (target.StartsWith(TextPrefix))
                CheckTexts(source, column, target[TextPrefix.Length..], file, line);
            else
                CheckRows(source, column, target, file, line);
        }
    }

    void CheckKey(SourceTable source, string columns)
    {
        var firstLines = new Dictionary<string, int>();
        foreach (var row in source.Rows)
        {
            // Columns joined with + form one key: for "ID+Level", a row with ID 3 and Level 2 has
            // the key "3, 2". A missing column counts as empty.
            var key = string.Join(", ", columns.Split('+').Select(column => row.Attribute(column)?.Value ?? ""));
            // TryAdd keeps the line of the first row, so a third row with the same key also points
            // to the first.
            if (!firstLines.TryAdd(key, SourceTable.LineOf(row)))
                build.Error(
                    source.File,
                    SourceTable.LineOf(row),
                    $"{columns} {key} stands twice; first in line {firstLines[key]}"
                );
        }
    }

    void CheckTexts(SourceTable source, string column, string textTable, string file, int line)
    {
        // Entered even if the folder turns out to be missing. For a column with an entry,
        // TextColumns only compares the text table with the code and leaves the cells to this
        // method.
        TextTables[(source.Name, column)] = (textTable, line);
        if (!texts.TryGetValue(textTable, out var knownKeys))
        {
            build.Error(file, line, $"there is no folder texts/{textTable}");
            return;
        }
        // A key ends at its first colon: "Win:5#Lose" looks up Win and Lose.
        foreach (var (row, cell) in Cells(source, column))
        foreach (var key in cell.Split(['#', ';', ','], StringSplitOptions.RemoveEmptyEntries))
            if (!knownKeys.Contains(key.Split(':')[0]))
                build.Error(source.File, SourceTable.LineOf(row), $"{column}: {textTable} has no text \"{key}\"");
    }

    void CheckRows(SourceTable source, string column, string targets, string file, int line)
    {
        // "GetRes:1" checks the second value in cells such as "1:Hero4001:5".
        var index = 0;
        if (column.Split(':') is [var name, var number])
        {
            column = name;
            index = int.Parse(number);
        }
        // Targets separated by | are alternatives, and a value needs to be in only one of them.
        // ToArray looks them all up now, so an unknown target is reported even if the column has
        // no filled cell.
        var valueSets = targets.Split('|').Select(target => Values(target, file, line)).ToArray();
        foreach (var (row, cell) in Cells(source, column))
        foreach (
            var piece in cell.Split([',', ';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        )
        {
            // A piece with too few values gives "", which passes like 0 and -1 as a reference to
            // nothing.
            var value = piece.Split(':').ElementAtOrDefault(index) ?? "";
            if (value is "" or "0" or "-1" || valueSets.Any(set => set.Contains(value)))
                continue;
            build.Error(source.File, SourceTable.LineOf(row), $"{column}: there is no {targets} \"{value}\"");
        }
    }

    /// <summary>Returns the filled cells of a column. "Item/Config" is a column of the rows inside rows.</summary>
    public static IEnumerable<(XElement At, string Cell)> Cells(SourceTable source, string column)
    {
        var slash = column.LastIndexOf('/');
        // For "Item/Config" this takes the Item elements at any depth below a row, whose Config is
        // read in the loop. Of several names before the last slash, only the last one selects
        // elements.
        var elements =
            slash < 0 ? source.Rows : source.Rows.SelectMany(row => row.Descendants(column[..slash].Split('/')[^1]));
        foreach (var element in elements)
            if (element.Attribute(column[(slash + 1)..])?.Value is { Length: > 0 } cell)
                yield return (element, cell);
    }

    HashSet<string> Values(string target, string file, int line)
    {
        if (values.TryGetValue(target, out var cached))
            return cached;
        // The empty set is stored before the target is tested, so a wrong target is reported once
        // and not again by each relation that uses it. A known table without a source leaves the
        // set empty, too, and then permits no value.
        cached = values[target] = [];
        if (
            target.Split('.') is not [var table, var column]
            || !TableClasses.All.Exists(known => known.SourceName == table)
        )
            build.Error(file, line, $"there is no table for \"{target}\"");
        else if (tables.TryGetValue(table, out var source))
            foreach (var (_, cell) in Cells(source, column))
                cached.Add(cell);
        return cached;
    }
}
