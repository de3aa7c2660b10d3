namespace Ordovan.GameLogic.Net;

/// <summary>A record of one hero.</summary>
/// <param name="serial">The hero's slot.</param>
public abstract partial class HeroRecord<T>(int serial, string recordName)
    : ViewObjRecord<T>(DataViewNameDefine.VIEWPORT_HERO, serial, recordName)
    where T : class, new()
{
    /// <summary>Makes the record call <see cref="OnRecordChange"/> for each change.</summary>
    public void RegistCallBack() => RegistCallback(OnChange);

    void OnChange(RecordMode mode, ViewObjRecord<T> record, T? item, int row) => OnRecordChange(mode, item, row);

    /// <summary>
    /// Called for each change of the record. Subclasses override this to tell other parts of the game.
    /// </summary>
    protected virtual void OnRecordChange(RecordMode mode, T? item, int row) { }
}
