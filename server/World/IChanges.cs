namespace Server.World;

/// <summary>The receiver of every change in the world, in the order in which the features make them.</summary>
public interface IChanges
{
    void Property(Thing thing, int index);
    void Added(Row row, int index);
    void Removed(Row row, int index);
    void Cleared(Table table, IReadOnlyList<Row> gone);
    void Cell(Row row, int index, int column);
    void Appeared(Thing thing);
    void Gone(Thing thing);
}
