namespace Server.World;

/// <summary>
/// A row of a <see cref="Table{T}"/>. The classes derived from it have a property for each column. Create a row, and
/// then add it to the table: <c>alliance.Members.Add(new() { Player = player.Uid })</c>.
/// </summary>
public abstract class Row
{
    object[] cells = [];

    /// <summary>The values of a new row that isn't in a table yet.</summary>
    List<(string Column, object Value)>? newValues = [];

    public Table Table { get; private set; } = null!;

    /// <summary>
    /// The cell in the column with this name. Code that always uses the same column should use its property instead.
    /// </summary>
    public object this[string column]
    {
        get => cells[IndexOf(column)];
        set
        {
            if (newValues is not null)
                newValues.Add((column, value));
            else if (Put(column, value))
                Table.OnCellChanged(this, IndexOf(column));
        }
    }

    public int GetInt(string column) => (int)this[column];

    public long GetLong(string column) => (long)this[column];

    public string GetText(string column) => (string)this[column];

    public object At(int column) => cells[column];

    /// <summary>Makes the row a part of a table. From then on, changes are reported.</summary>
    internal void Enter(Table table)
    {
        Table = table;
        cells = [.. table.Layout.Fields.Select(static field => Values.Empty(field.Type))];
        foreach (var (column, value) in newValues ?? throw new InvalidOperationException("the row isn't new"))
            Put(column, value);
        newValues = null;
    }

    /// <summary>Writes a cell without reporting the change. Returns false if it already has this value.</summary>
    bool Put(string column, object value)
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
