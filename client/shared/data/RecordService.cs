namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services that follow one of the player's records on the server while they are running.
/// </summary>
public abstract class RecordService<TRecord, T> : BaseService
    where TRecord : Record<T>, new()
    where T : class, new()
{
    protected TRecord Record { get; } = new();
    protected List<T> Rows => Record.Data;

    /// <summary>
    /// Called when a row was added, changed or removed, or without an item when the record was cleared. When the
    /// service starts, it is also called for each existing row.
    /// </summary>
    protected virtual void OnChange(RecordMode mode, T? item) { }

    protected override void OnStart(VarStore? varStore) => Keep(Record, (mode, _, item, _) => OnChange(mode, item));
}
