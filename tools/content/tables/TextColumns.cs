using ContentTool.Code;
using Ordovan.GameLogic.Xml.Serializer;
using Ordovan.Lanuch.Serializer;
using PropertyInfo = System.Reflection.PropertyInfo;

namespace ContentTool.Tables;

/// <summary>
/// The check that text keys, in the code and in the columns of tables, have a text in the text table where the code
/// looks for them. The columns are found by analysing the code. content/schema/relations.tsv can list more of them, but
/// must not contradict the code.
/// </summary>
sealed class TextColumns(Build build, IReadOnlyDictionary<string, SourceTable> tables, TextFlow code, string relations)
{
    public void Check(IReadOnlyDictionary<(string Table, string Column), (string Texts, int Line)> named)
    {
        foreach (var (place, key, textTables) in code.Keys)
            if (key.Length > 1 && !textTables.Any(table => Has(table, key)))
            {
                var (file, line) = FindInCode(key);
                build.Error(
                    file,
                    line,
                    $"{string.Join(" and ", textTables)} has no text \"{key}\", which {place} shows"
                );
            }
        foreach (var table in TableClasses.All)
            if (tables.TryGetValue(table.SourceName, out var source))
                foreach (var (column, property) in Columns(RowOf(table.Type), above: ""))
                    if (code.TablesOf(property) is { Count: > 0 } textTables)
                        Check(source, column, textTables, named.GetValueOrDefault((source.Name, column)));
    }

    void Check(SourceTable source, string column, HashSet<string> textTables, (string? Texts, int Line) named)
    {
        if (named.Texts is { } texts)
        {
            if (!textTables.Contains(texts) && !textTables.Contains(TextFlow.AnyTable))
                build.Error(
                    relations,
                    named.Line,
                    $"{column}: the code looks for its texts in {string.Join(" and ", textTables)}, not in {texts}"
                );
            return;
        }
        var keys = Relations
            .Cells(source, column)
            .SelectMany(
                static cell => cell.Cell.Split(['#', ';', ','], StringSplitOptions.RemoveEmptyEntries),
                static (cell, key) => (cell.At, Key: key.Split(':')[0])
            )
            .ToLookup(cell => textTables.Any(table => Has(table, cell.Key)));
        // A column without any valid key holds something else, which only passes through the same code.
        if (keys[true].Any())
            foreach (var (at, key) in keys[false])
                build.Error(
                    source.File,
                    SourceTable.LineOf(at),
                    $"{column}: {string.Join(" and ", textTables)} has no text \"{key}\""
                );
    }

    /// <summary>Searches the source code for a key, because the compiled code doesn't know its line.</summary>
    (string File, int Line) FindInCode(string key)
    {
        var client = Path.GetFullPath(Path.Combine(build.ContentFolder, "..", "client"));
        var written = '"' + key.TrimEnd(TextFlow.Wildcard);
        if (!Directory.Exists(client))
            return (client, 0);
        foreach (var file in Directory.EnumerateFiles(client, "*.cs", SearchOption.AllDirectories))
        {
            var lines = File.ReadAllLines(file);
            var index = Array.FindIndex(lines, line => line.Contains(written, StringComparison.Ordinal));
            if (index >= 0)
                return (file, index + 1);
        }
        return (client, 0);
    }

    /// <summary>Returns whether a text table has a text for the key.</summary>
    /// <param name="key">A key, or several with "#" between them, whose texts are joined. Only the first is
    /// checked.</param>
    bool Has(string table, string key)
    {
        var knownKeys =
            table == TextFlow.AnyTable
                ? build.TextsByTable.Values.SelectMany(static keys => keys)
                : build.TextsByTable[table];
        var first = key.Split('#')[0];
        return first.EndsWith(TextFlow.Wildcard)
            ? knownKeys.Any(text => text.StartsWith(first.TrimEnd(TextFlow.Wildcard), StringComparison.Ordinal))
            : knownKeys.Contains(first);
    }

    static Type? RowOf(Type table)
    {
        for (var type = table; type is not null; type = type.BaseType)
            if (
                type.IsGenericType
                && (
                    type.GetGenericTypeDefinition() == typeof(Serializer<>)
                    || type.GetGenericTypeDefinition() == typeof(XmlSerializer<>)
                )
            )
                return type.GetGenericArguments()[0];
        return null;
    }

    /// <summary>Returns all columns that hold texts, including those of the rows inside rows.</summary>
    static IEnumerable<(string Path, PropertyInfo Property)> Columns(Type? row, string above)
    {
        foreach (var property in row?.GetProperties() ?? [])
            if (property.PropertyType == typeof(string) || property.PropertyType == typeof(string[]))
                yield return (above + property.Name, property);
            else if (
                above.Length == 0
                && property.PropertyType is { IsArray: true } list
                && list.GetElementType() is { IsClass: true } inside
                && inside.Assembly == row!.Assembly
            )
                foreach (var column in Columns(inside, "Item/"))
                    yield return column;
    }
}
