namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services with records for each hero. A hero's records are requested again when the hero is added or
/// changes.
/// </summary>
public abstract class HeroRecordService : BaseService
{
    protected abstract void Query(int objIndex);
    protected abstract void Clear();

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, OnGeneralInfoChange);

    protected override void OnStop() => Clear();

    protected virtual void OnGeneralInfoChange(ObjectEvent oEvent)
    {
        if (oEvent.data?.GetCount() > 1 && oEvent.data.GetObject(1) is General hero)
            Query(hero.objIndex);
    }
}
