namespace Ordovan.GameLogic.Service;

/// <summary>Keeps one record of the player for as long as it runs.</summary>
public abstract class RecordService<TRecord, T> : BaseService where TRecord : Record<T>, new() where T : class, new()
{
    protected TRecord Kept { get; } = new();
    protected List<T> Rows => Kept.Data;

    /// <summary>Also for each row that is there at the start.</summary>
    protected virtual void OnChange(RecordMode mode, T? item) { }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(Kept, (mode, _, item, _) => OnChange(mode, item));
        return true;
    }
}
