namespace Ordovan.GameLogic.Service;

/// <summary>Keeps one record of the player for as long as it runs.</summary>
public abstract class RecordService<TRecord, T> : BaseService where TRecord : Record<T>, new() where T : class, new()
{
    /// <summary>From the service's making to its end.</summary>
    protected TRecord? Kept { get; private set; }
    protected List<T> Rows => Kept?.Data ?? [];

    /// <summary>Also for each row that is there at the start.</summary>
    protected virtual void OnChange(RecordMode mode, T? item) { }

    public override bool Create()
    {
        if (!base.Create()) return false;
        Kept ??= new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Kept?.RegistCallback(OnRecordChange);
        Kept?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        Kept?.UnRegistCallback(OnRecordChange);
        Kept?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Kept?.Destory();
        Kept = null;
        return true;
    }

    void OnRecordChange(RecordMode mode, Record<T> record, T? item, int row) => OnChange(mode, item);
}
