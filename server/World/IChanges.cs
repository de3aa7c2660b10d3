namespace Server.World;

/// <summary>The receiver of every change in the world, in the order in which the features make them.</summary>
public interface IChanges
{
    void OnPropertyChanged(Thing thing, int index);
    void OnRowAdded(Row row, int index);
    void OnRowRemoved(Row row, int index);
    void OnTableCleared(Table table, IReadOnlyList<Row> gone);
    void OnCellChanged(Row row, int index, int column);
    void OnThingAdded(Thing thing);
    void OnThingRemoved(Thing thing);
}
