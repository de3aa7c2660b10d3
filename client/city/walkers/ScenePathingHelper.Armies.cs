namespace Ordovan.Logic.InnerCity;

/// <summary>Armies that stand in the city, one place in the yard for each. They follow the city's two tables of armies.</summary>
public sealed partial class ScenePathingHelper
{
    partial void StartArmies()
    {
        CheckExistArmy();
        CreatArmy();
        CreatTranferArmy();
        subscriptions.Listen(EventDefine.OnUnlockLineRecordChange, OnUnlockLineRecordChange);
        subscriptions.Listen(EventDefine.OnCityArmyRecordChange, OnArmychange);
        subscriptions.Listen(EventDefine.OnTranferArmyRecordChange, OnTranferArmyChange);
    }

    partial void EndArmies() => ClearLines();

    void CreatArmy()
    {
        foreach (var army in cityObject?.GetCityArmyRecord?.Data ?? []) Bring(GetEmptyFormationInfo(), VarStores.Of(army));
    }

    void CreatTranferArmy()
    {
        foreach (var army in cityObject?.GetTransferArmyRecord?.Data ?? []) Bring(GetEmptyTranferInfo(), VarStores.Of(army));
    }

    NpcInfo? GetEmptyFormationInfo() => FirstFree(Table?.GetFormationNpcs(CityType));
    NpcInfo? GetEmptyTranferInfo() => FirstFree(Table?.GetTranferNpcs(CityType));

    /// <summary>Armies beyond the places that there are stay unseen.</summary>
    NpcInfo? FirstFree(DictionaryEx<int, NpcInfo>? places) =>
        places?.Values.FirstOrDefault(place => GetPathingObject(place.Script, place.NpcID) is null && !WaitLoding.ContainsKey(place.NpcID));

    void OnArmychange(ObjectEvent e) =>
        OnChange<FormationObject>(e, GetEmptyFormationInfo, army => cityObject?.GetCityArmyRecord?.Exists(army.ArmyUID) == true);
    void OnTranferArmyChange(ObjectEvent e) =>
        OnChange<TransferObject>(e, GetEmptyTranferInfo, army => cityObject?.GetTransferArmyRecord?.Exists(army.armyData?.ArmyUID ?? "") == true);

    void OnChange<T>(ObjectEvent e, Func<NpcInfo?> place, Predicate<T> isThere) where T : AssembleObject
    {
        if (!MainCityDataService.IsShown(e)) return;
        switch ((RecordMode)e.data!.GetInt(0))
        {
            case RecordMode.ADD when e.data.GetObject(1) is { } army && place() is { } free: CreatNpcObject(free, VarStores.Of(army)); break;
            case RecordMode.REMOVE or RecordMode.CLEAR:
                foreach (var army in Walkers.OfType<T>().ToArray())
                    if (isThere(army)) army.ForceUpdate();
                    else RemoveNpcObject(army.GetNpcID());
                break;
        }
    }
}
