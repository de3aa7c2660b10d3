using System.Runtime.CompilerServices;
using Common;

namespace Server.World;

/// <summary>Rows of a <see cref="Thing"/>, in the order in which they were added.</summary>
public sealed class Table(Thing owner, RecordLayout layout)
{
    readonly List<Row> rows = [];

    public Thing Owner { get; } = owner;
    public RecordLayout Layout { get; } = layout;
    public string Name => Layout.Name;
    public IReadOnlyList<Row> Rows => rows;

    /// <summary>Whether the table is saved with the world. Calculated tables aren't.</summary>
    public bool IsKept { get; } = Layouts.IsKept(layout);

    /// <summary>
    /// A number that grows with each change. Results that were calculated from the rows can be cached with it.
    /// </summary>
    public int Version { get; private set; }

    /// <summary>Adds a row. Columns without a value stay empty.</summary>
    public Row Add(params ReadOnlySpan<(string Column, object Value)> cells)
    {
        var row = new Row(this);
        foreach (var (column, value) in cells)
            row.Put(column, value);
        rows.Add(row);
        Version++;
        Owner.Changes?.OnRowAdded(row, rows.Count - 1);
        return row;
    }

    public void Remove(Row row)
    {
        var index = rows.IndexOf(row);
        if (index < 0)
            return;
        rows.RemoveAt(index);
        Version++;
        Owner.Changes?.OnRowRemoved(row, index);
    }

    public void Clear()
    {
        if (rows.Count == 0)
            return;
        Row[] gone = [.. rows];
        rows.Clear();
        Version++;
        Owner.Changes?.OnTableCleared(this, gone);
    }

    public Row? RowBy(string column, object value)
    {
        var index = Layout.IndexOf(column);
        value = Values.Fit(Layout.Fields[index].Type, value);
        return rows.Find(row => row.At(index).Equals(value));
    }

    /// <summary>Returns the oldest row that is repeated by a newer one, or null if there is no repetition.</summary>
    /// <param name="content">Returns the part of a row that must be equal in a repetition.</param>
    public Row? FindRepeated(Func<Row, object> content)
    {
        var seen = new HashSet<object>();
        return Enumerable.Reverse(rows).LastOrDefault(row => !seen.Add(content(row)));
    }

    internal int IndexOf(Row row) => rows.IndexOf(row);

    internal void OnCellChanged(Row row, int column)
    {
        Version++;
        // A row that is no longer in the table can still be changed, but nobody needs to be told.
        var index = rows.IndexOf(row);
        if (index >= 0)
            Owner.Changes?.OnCellChanged(row, index, column);
    }
}

/// <summary>A row of a <see cref="Table"/>. Its cells have the names of the columns.</summary>
public sealed class Row(Table table)
{
    readonly object[] cells = [.. table.Layout.Fields.Select(field => Values.Empty(field.Type))];

    public Table Table { get; } = table;

    public object this[string column]
    {
        get => cells[IndexOf(column)];
        set
        {
            if (!Put(column, value))
                return;
            Table.OnCellChanged(this, IndexOf(column));
        }
    }

    /// <summary>Returns whether a column has the number of an enum's member.</summary>
    public bool Is<T>(string column, T member)
        where T : struct, Enum => Int(column) == Unsafe.BitCast<T, int>(member);

    public int Int(string column) => (int)this[column];

    public long Long(string column) => (long)this[column];

    public string Text(string column) => (string)this[column];

    public object At(int column) => cells[column];

    /// <summary>Writes a cell without reporting the change. Returns false if it already has this value.</summary>
    internal bool Put(string column, object value)
    {
        var index = IndexOf(column);
        value = Values.Fit(Table.Layout.Fields[index].Type, value);
        if (cells[index].Equals(value))
            return false;
        cells[index] = value;
        return true;
    }

    int IndexOf(string column)
    {
        var index = Table.Layout.IndexOf(column);
        return index >= 0
            ? index
            : throw new ArgumentException(
                $"{Table.Name} has no column {column}; it has {string.Join(", ", Table.Layout.Fields.Select(static field => field.Name))}"
            );
    }
}
