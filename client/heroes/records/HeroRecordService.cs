namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services with records for each hero. A hero's records are requested again when the hero is added or
/// changes.
/// </summary>
public abstract class HeroRecordService : BaseService
{
    protected abstract void Query(int objIndex);
    protected abstract void Clear();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Listen(EventDefine.GeneralInfoDataView_Change, OnGeneralInfoChange);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        Clear();
        return true;
    }

    protected virtual void OnGeneralInfoChange(ObjectEvent oEvent)
    {
        if (oEvent.data?.GetCount() > 1 && oEvent.data.GetObject(1) is General hero)
            Query(hero.objIndex);
    }
}
