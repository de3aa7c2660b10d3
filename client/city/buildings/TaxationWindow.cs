/*
 * Ties the record's life to the window's: Create makes it and queries its data, OnStart registers
 * the subclass's OnChange, Stop unregisters it and Destroy releases the record. Create, Stop and
 * Destroy do their part only if the base call returns true.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>A window about taxes, which follows one record of the player while it is open.</summary>
public abstract class TaxationWindow<TPanel, TRecord, TRow> : WindowService<TPanel>
    where TPanel : IPanel, new() where TRecord : Record<TRow>, new() where TRow : class, new()
{
    protected TRecord? record { get; private set; }

    protected abstract void OnChange(RecordMode mode, Record<TRow> rows, TRow? item, int row);

    public override bool Create()
    {
        if (!base.Create()) return false;
        record = new();
        record.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        record?.UnRegistCallback(OnChange);
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        record?.Destory();
        // Once this is null, OnStart and Stop skip their calls on the record.
        record = null;
        return true;
    }

    protected override void OnStart(VarStore? varStore) => record?.RegistCallback(OnChange);
}
