namespace Server.World;

/// <summary>The receiver of every change in the world, in the order in which the features make them.</summary>
public interface IChanges
{
    /// <param name="index">The position of the property in the thing's layout.</param>
    void OnPropertyChanged(Thing thing, int index);

    /// <param name="index">The number of the row in its table, from 0.</param>
    void OnRowAdded(Row row, int index);

    /// <param name="index">The number that the row had in its table, from 0.</param>
    void OnRowRemoved(Row row, int index);

    /// <param name="gone">The rows that were removed.</param>
    void OnTableCleared(Table table, IReadOnlyList<Row> gone);

    /// <param name="index">The number of the row in its table, from 0.</param>
    /// <param name="column">The position of the column in the table's layout.</param>
    void OnCellChanged(Row row, int index, int column);
    void OnThingAdded(Thing thing);
    void OnThingRemoved(Thing thing);
}
