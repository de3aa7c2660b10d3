namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services with records for each hero. A hero's records are read when the hero arrives or changes,
/// and follow the server in between. Windows that read them again only make sure that none is missing.
/// </summary>
public abstract class HeroRecordService : BaseService
{
    /// <summary>Reads the records of the hero in this slot.</summary>
    protected abstract void Query(int objIndex);

    /// <summary>Ends all records, when the service stops.</summary>
    protected abstract void Clear();

    protected override void OnStart(VarStore? varStore) =>
        Listen<ViewMode, General?>(EventDefine.GeneralInfoDataView_Change, (_, hero) =>
        {
            if (hero is not null)
                OnGeneralInfoChange(hero);
        });

    protected override void OnStop() => Clear();

    void OnGeneralInfoChange(General hero) => Query(hero.objIndex);
}
