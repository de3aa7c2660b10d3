using System.Collections.Concurrent;
using System.Globalization;

namespace Common;

/// <summary>
/// A configuration table whose cells are read as text by column name, for code that doesn't have the client's row
/// classes. The file's first line names the columns. Each further line is a row, with tabs between its cells. Rows that
/// belong inside another row follow it, each beginning with <see cref="Inner"/>, under the columns that a line with "+"
/// names.
/// </summary>
public class PlainTable
{
    public const string Extension = ".table";

    /// <summary>
    /// For each column, the first row with each text. The dictionary is concurrent, because several servers in one
    /// process share a table, each on its own thread.
    /// </summary>
    readonly ConcurrentDictionary<string, Dictionary<string, PlainRow>> indexes = [];

    readonly ConcurrentDictionary<string, ILookup<string, PlainRow>> groups = [];

    public IReadOnlyList<PlainRow> Rows { get; }

    protected PlainTable(IReadOnlyList<PlainRow> rows) => Rows = rows;

    /// <summary>
    /// The character at the beginning of a row that belongs inside the one before. No cell contains it, so it can't be
    /// mistaken for a cell, not even for an empty first one.
    /// </summary>
    public const char Inner = '\v';

    public static PlainTable Load(string folder, string name) => new(ReadRows<PlainRow>(folder, name));

    protected static IReadOnlyList<T> ReadRows<T>(string folder, string name)
        where T : PlainRow, new()
    {
        var rows = new List<T>();
        string[]? columns = null;
        string[]? inner = null;
        // Most cells repeat the text of others, so equal texts are stored once.
        var texts = new HashSet<string>(StringComparer.Ordinal) { "" };
        var knownTexts = texts.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var line in File.ReadLines(Path.Combine(folder, name + Extension)))
            if (columns == null)
                columns = line.Split('\t');
            else if (line.StartsWith('+'))
                inner = line[1..].Split('\t');
            else if (line.StartsWith(Inner))
                rows[^1].Add(PlainRow.Create<PlainRow>(inner!, Cells(line.AsSpan(1))));
            else
                rows.Add(PlainRow.Create<T>(columns, Cells(line)));
        rows.TrimExcess();
        return rows;

        string[] Cells(ReadOnlySpan<char> line)
        {
            var cells = new string[line.Count('\t') + 1];
            var index = 0;
            foreach (var cell in line.Split('\t'))
            {
                var text = line[cell];
                if (!knownTexts.TryGetValue(text, out var cellText))
                {
                    cellText = text.ToString();
                    texts.Add(cellText);
                }
                cells[index] = cellText;
                index++;
            }
            return cells;
        }
    }

    /// <summary>Returns the first row with this text in the column, or null.</summary>
    public PlainRow? Find(string column, string key) => indexes.GetOrAdd(column, IndexOf).GetValueOrDefault(key);

    public PlainRow? Find(string column, int key) => Find(column, key.ToString(CultureInfo.InvariantCulture));

    /// <summary>Returns all rows with this number in the column, in their order.</summary>
    public IEnumerable<PlainRow> All(string column, int key) =>
        groups.GetOrAdd(column, name => Rows.ToLookup(row => row[name]))[key.ToString(CultureInfo.InvariantCulture)];

    Dictionary<string, PlainRow> IndexOf(string column)
    {
        var index = new Dictionary<string, PlainRow>();
        foreach (var row in Rows)
            index.TryAdd(row[column], row);
        return index;
    }
}

/// <summary>A table whose rows have a class of their own, with a property for each column.</summary>
public sealed class PlainTable<T> : PlainTable
    where T : PlainRow, new()
{
    PlainTable(IReadOnlyList<T> rows)
        : base(rows) => Rows = rows;

    public new IReadOnlyList<T> Rows { get; }

    public static new PlainTable<T> Load(string folder, string name) => new(ReadRows<T>(folder, name));

    /// <inheritdoc cref="PlainTable.Find(string, string)"/>
    public new T? Find(string column, string key) => (T?)base.Find(column, key);

    public new T? Find(string column, int key) => (T?)base.Find(column, key);

    /// <summary>Returns the row with this ID, or null.</summary>
    public T? Find(string id) => Find("ID", id);

    public T? Find(int id) => Find("ID", id);

    /// <inheritdoc cref="PlainTable.All"/>
    public new IEnumerable<T> All(string column, int key) => base.All(column, key).Cast<T>();
}

/// <summary>One row of a table. An empty cell reads as 0.</summary>
public class PlainRow
{
    string[] columns = [];
    string[] cells = [];
    List<PlainRow>? inner;

    internal static T Create<T>(string[] columns, string[] cells)
        where T : PlainRow, new() => new() { columns = columns, cells = cells };

    /// <summary>The rows that belong inside this row.</summary>
    public IReadOnlyList<PlainRow> Inner => inner ?? (IReadOnlyList<PlainRow>)[];

    public string this[string column]
    {
        get
        {
            var index = Array.IndexOf(columns, column);
            if (index < 0)
                throw new KeyNotFoundException($"The table has no column \"{column}\".");
            return cells[index];
        }
    }

    public int Int(string column) =>
        this[column] is { Length: > 0 } text ? int.Parse(text, CultureInfo.InvariantCulture) : 0;

    public long Long(string column) =>
        this[column] is { Length: > 0 } text ? long.Parse(text, CultureInfo.InvariantCulture) : 0;

    public float Float(string column) =>
        this[column] is { Length: > 0 } text ? float.Parse(text, CultureInfo.InvariantCulture) : 0;

    public bool Bool(string column) => this[column] is "1" or "true" or "True";

    /// <summary>Returns the parts of a cell between commas or semicolons.</summary>
    public string[] List(string column) => this[column].Split([',', ';'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns the parts of a list in which each is a name and a number, joined by a colon.</summary>
    public IEnumerable<(string Name, long Value)> Pairs(string column)
    {
        foreach (var part in List(column))
        {
            var colon = part.IndexOf(':');
            yield return colon < 0
                ? (part, 0)
                : (part[..colon], long.Parse(part.AsSpan(colon + 1), CultureInfo.InvariantCulture));
        }
    }

    /// <summary>
    /// Returns the parts of a list in which each is a number and an amount, such as resources and how much they cost.
    /// </summary>
    public List<(int Kind, long Amount)> Amounts(string column) =>
        [.. Pairs(column).Select(static part => (int.Parse(part.Name, CultureInfo.InvariantCulture), part.Value))];

    /// <summary>Returns the parts of a list of bonuses, each written as "name:type:value".</summary>
    public IEnumerable<(string Name, double Value)> Bonuses(string column) =>
        List(column)
            .Select(static piece => piece.Split(':'))
            .Where(static parts => parts.Length == 3)
            .Select(static parts => (parts[0], double.Parse(parts[2], CultureInfo.InvariantCulture)));

    internal void Add(PlainRow row) => (inner ??= []).Add(row);
}
