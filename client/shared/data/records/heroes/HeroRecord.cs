namespace Ordovan.GameLogic.Net;

/// <summary>A record of one hero; the serial is his place in the view of heroes.</summary>
public abstract class HeroRecord<T>(int serial, string recordName)
    : ViewObjRecord<T>(DataViewNameDefine.VIEWPORT_HERO, serial, recordName) where T : class, new()
{
    const float QueryDelay = 1;

    public void RegistCallBack() => RegistCallback(OnChange);
    public void UnregistCallBack() => UnRegistCallback(OnChange);

    void OnChange(RecordMode mode, ViewObjRecord<T> record, T? item, int row) => OnRecordChange(mode, item, row);

    /// <summary>Tells the rest of the game, for the records that concern it.</summary>
    protected virtual void OnRecordChange(RecordMode mode, T? item, int row) { }

    protected VarStore Change(RecordMode mode, T? item)
    {
        var args = VarStore.CreateVarStore();
        args.AddInt((int)mode);
        args.AddInt(ItemIndex);
        args.AddObject(item);
        args.AddObject(this);
        return args;
    }

    /// <summary>Reads all rows again in a second; more calls until then cost nothing.</summary>
    public void DelayQueryData() => Helper.Timer.CreateNormalTimer($"DelayQuery{RecordName}{ItemIndex}", QueryDelay, _ => QueryData());
}
