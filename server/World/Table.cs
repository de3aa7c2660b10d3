using System.Collections;
using Common;

namespace Server.World;

/// <summary>Rows of a <see cref="Thing"/>, in the order in which they were added.</summary>
public abstract class Table(Thing owner, RecordLayout layout)
{
    public Thing Owner { get; } = owner;
    public RecordLayout Layout { get; } = layout;
    public string Name => Layout.Name;
    public abstract IReadOnlyList<Row> Rows { get; }

    /// <summary>Whether the table is saved with the world. Calculated tables aren't.</summary>
    public bool IsSaved { get; } = Layouts.IsSaved(layout);

    /// <summary>
    /// A number that grows with each change. Results that were calculated from the rows can be cached with it.
    /// </summary>
    public int Version { get; protected set; }

    /// <summary>Adds a row. Columns without a value stay empty.</summary>
    public abstract Row Add(params ReadOnlySpan<(string Column, object Value)> cells);

    public abstract void Remove(Row row);

    public abstract void Clear();

    internal abstract int IndexOf(Row row);

    internal void OnCellChanged(Row row, int column)
    {
        Version++;
        // A row that is no longer in the table can still be changed, but then the change isn't reported.
        var index = IndexOf(row);
        if (index >= 0)
            Owner.Changes?.OnCellChanged(row, index, column);
    }
}

/// <summary>A table whose rows are of the class <typeparamref name="T"/>.</summary>
public sealed class Table<T>(Thing owner, RecordLayout layout) : Table(owner, layout), IReadOnlyList<T>
    where T : Row, new()
{
    readonly List<T> rows = [];

    public override IReadOnlyList<Row> Rows => rows;
    public int Count => rows.Count;
    public T this[int index] => rows[index];

    /// <summary>Adds a new row. Columns without a value stay empty.</summary>
    public T Add(T row)
    {
        row.Enter(this);
        rows.Add(row);
        Version++;
        Owner.Changes?.OnRowAdded(row, rows.Count - 1);
        return row;
    }

    public override T Add(params ReadOnlySpan<(string Column, object Value)> cells)
    {
        var row = new T();
        foreach (var (column, value) in cells)
            row[column] = value;
        return Add(row);
    }

    public override void Remove(Row row)
    {
        var index = IndexOf(row);
        if (index < 0)
            return;
        rows.RemoveAt(index);
        Version++;
        Owner.Changes?.OnRowRemoved(row, index);
    }

    public override void Clear()
    {
        if (rows.Count == 0)
            return;
        T[] removed = [.. rows];
        rows.Clear();
        Version++;
        Owner.Changes?.OnTableCleared(this, removed);
    }

    public T? Find(Predicate<T> condition) => rows.Find(condition);

    public bool Exists(Predicate<T> condition) => rows.Exists(condition);

    /// <summary>Returns the oldest row that is repeated by a newer one, or null if there is no repetition.</summary>
    /// <param name="content">Returns the part of a row that must be equal in a repetition.</param>
    public T? FindRepeated(Func<T, object> content)
    {
        var seen = new HashSet<object>();
        return Enumerable.Reverse(rows).LastOrDefault(row => !seen.Add(content(row)));
    }

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal override int IndexOf(Row row) => row is T own ? rows.IndexOf(own) : -1;
}
