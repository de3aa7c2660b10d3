namespace Ordovan.GameLogic.Service;

/// <summary>Mirrors records of the heroes, and reads a hero's anew whenever he comes or changes.</summary>
public abstract class HeroRecordService : BaseService
{
    protected abstract void Query(int objIndex);
    protected abstract void Clear();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Listen(EventDefine.GeneralInfoDataView_Change, OnGeneralInfoChange);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        Clear();
        return true;
    }

    protected virtual void OnGeneralInfoChange(ObjectEvent oEvent)
    {
        if (oEvent.data?.GetCount() > 1 && oEvent.data.GetObject(1) is General hero) Query(hero.objIndex);
    }
}
