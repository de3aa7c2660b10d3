using Common;
using Server.Wire;

namespace TestKit;

/// <summary>An object as a client knows it. Values that were never sent are 0 or empty.</summary>
public sealed class KnownThing
{
    readonly Dictionary<string, object> values = [];
    readonly Dictionary<string, KnownTable> tables = [];

    public object this[string property]
    {
        set => values[property] = value;
    }

    public long Long(string property) => values.TryGetValue(property, out var value) ? Convert.ToInt64(value) : 0;

    public int Int(string property) => (int)Long(property);

    public string Text(string property) => values.TryGetValue(property, out var value) ? value.ToString()! : "";

    public KnownTable Table(string name) =>
        tables.TryGetValue(name, out var table) ? table : tables[name] = new(ClientState.Layout(name));
}

/// <summary>A table of an object, as a client knows it.</summary>
public sealed class KnownTable(RecordLayout layout) : List<KnownRow>
{
    public RecordLayout Layout => layout;

    public KnownRow? By(string column, int value) => Find(row => row.Int(column) == value);

    internal void Fill(ReadOnlySpan<object> cells, int columns)
    {
        Clear();
        for (var at = 0; at < cells.Length; at += columns)
            Add(new(layout, ClientState.Plain(cells.Slice(at, columns))));
    }
}

/// <summary>A row of a table. Values are found by the names of their columns.</summary>
public sealed record KnownRow(RecordLayout Layout, object[] Cells)
{
    public long Long(string column) => Convert.ToInt64(At(column));

    public int Int(string column) => (int)Long(column);

    public string Text(string column) => At(column).ToString()!;

    object At(string column) =>
        Cells[
            Layout.IndexOf(column) is >= 0 and var at
                ? at
                : throw new KeyNotFoundException($"{Layout.Name} has no column \"{column}\"")
        ];
}
