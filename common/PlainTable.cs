using System.Collections.Concurrent;
using System.Globalization;

namespace Common;

/// <summary>
/// A configuration table as plain texts under column names, for those who do not have the client's row classes.
/// The file's first line names the columns; each further line is a row, its cells between tabs. Rows that stand inside a row
/// follow it, each behind one more tab at the start, under the columns that a line with "+" names.
/// </summary>
public sealed class PlainTable
{
    public const string Extension = ".table";

    /// <summary>Several servers in one process share a table, each with a thread of its own.</summary>
    readonly ConcurrentDictionary<string, Dictionary<string, PlainRow>> indexes = [];
    readonly ConcurrentDictionary<string, ILookup<string, PlainRow>> groups = [];

    public IReadOnlyList<PlainRow> Rows { get; }

    PlainTable(List<PlainRow> rows) => Rows = rows;

    /// <summary>Begins a row that belongs to the one before. No cell holds it, and the first may be empty.</summary>
    public const char Inner = '\v';

    public static PlainTable Load(string folder, string name) => Read(File.ReadLines(Path.Combine(folder, name + Extension)));

    public static PlainTable Read(IEnumerable<string> lines)
    {
        var rows = new List<PlainRow>();
        string[]? columns = null, inner = null;
        // Most cells hold what many others do.
        var texts = new HashSet<string>(StringComparer.Ordinal) { "" };
        var known = texts.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var line in lines)
            if (columns == null) columns = line.Split('\t');
            else if (line.StartsWith('+')) inner = line[1..].Split('\t');
            else if (line.StartsWith(Inner)) rows[^1].Add(new(inner!, Cells(line.AsSpan(1))));
            else rows.Add(new(columns, Cells(line)));
        rows.TrimExcess();
        return new(rows);

        string[] Cells(ReadOnlySpan<char> line)
        {
            var cells = new string[line.Count('\t') + 1];
            var at = 0;
            foreach (var cell in line.Split('\t'))
            {
                var text = line[cell];
                if (!known.TryGetValue(text, out var same)) texts.Add(same = text.ToString());
                cells[at++] = same;
            }
            return cells;
        }
    }

    /// <summary>The first row with this text in this column, or null.</summary>
    public PlainRow? Find(string column, string key) => indexes.GetOrAdd(column, IndexOf).GetValueOrDefault(key);

    public PlainRow? Find(string column, int key) => Find(column, key.ToString(CultureInfo.InvariantCulture));

    /// <summary>All rows with this number in this column, in their order.</summary>
    public IEnumerable<PlainRow> All(string column, int key) =>
        groups.GetOrAdd(column, name => Rows.ToLookup(row => row[name]))[key.ToString(CultureInfo.InvariantCulture)];

    Dictionary<string, PlainRow> IndexOf(string column)
    {
        var index = new Dictionary<string, PlainRow>();
        foreach (var row in Rows) index.TryAdd(row[column], row);
        return index;
    }
}

/// <summary>One row. An empty cell reads as 0.</summary>
public sealed class PlainRow(string[] columns, string[] cells)
{
    List<PlainRow>? inner;

    public IReadOnlyList<PlainRow> Inner => inner ?? (IReadOnlyList<PlainRow>)[];

    public string this[string column]
    {
        get
        {
            var at = Array.IndexOf(columns, column);
            if (at < 0) throw new KeyNotFoundException($"The table has no column \"{column}\".");
            return cells[at];
        }
    }

    public int Int(string column) => this[column] is { Length: > 0 } text ? int.Parse(text, CultureInfo.InvariantCulture) : 0;
    public long Long(string column) => this[column] is { Length: > 0 } text ? long.Parse(text, CultureInfo.InvariantCulture) : 0;
    public float Float(string column) => this[column] is { Length: > 0 } text ? float.Parse(text, CultureInfo.InvariantCulture) : 0;
    public bool Bool(string column) => this[column] is "1" or "true" or "True";

    /// <summary>The pieces between commas or semicolons.</summary>
    public string[] List(string column) => this[column].Split([',', ';'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The pieces of a list whose pieces are a name and a number joined by a colon.</summary>
    public IEnumerable<(string Name, long Value)> Pairs(string column)
    {
        foreach (var piece in List(column))
        {
            var at = piece.IndexOf(':');
            yield return at < 0 ? (piece, 0) : (piece[..at], long.Parse(piece.AsSpan(at + 1), CultureInfo.InvariantCulture));
        }
    }

    /// <summary>The pieces of a list of bonuses, each written as name:type:value.</summary>
    public IEnumerable<(string Name, double Value)> Bonuses(string column) => List(column).Select(static piece => piece.Split(':'))
        .Where(static parts => parts.Length == 3).Select(static parts => (parts[0], double.Parse(parts[2], CultureInfo.InvariantCulture)));

    internal void Add(PlainRow row) => (inner ??= []).Add(row);
}
