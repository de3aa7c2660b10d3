/*
 * Matches the city's own and guest armies to free places, both at the start and after each change
 * event. StartArmies creates the first armies and then subscribes; from then on OnChange handles
 * changes in the two tables, and UpdateArmies handles armies that leave or return. No list of free
 * places is kept: FindFreePlace works them out from the shown walkers and from WaitLoding, the
 * queue it shares with IsShownOrQueued.
 */
namespace Ordovan.Logic.InnerCity;

// The armies in the city's yard, each with a place of its own. They follow the city's two tables of armies. The
// player's own armies disappear while they are away.
public sealed partial class ScenePathingHelper
{
    void StartArmies()
    {
        // CreatChallengeArmy refuses a route that is occupied here. If a challenge army has the
        // route first, OccupyRegionLine skips it and FreeRegionLines won't free it.
        OccupyRegionLines();
        CreatArmy();
        CreatTranferArmy();
        subscriptions.Listen(EventDefine.OnUnlockLineRecordChange, OnUnlockLineRecordChange);
        subscriptions.Listen(EventDefine.OnCityArmyRecordChange, OnArmychange);
        subscriptions.Listen(EventDefine.OnTranferArmyRecordChange, OnTranferArmyChange);
        subscriptions.Listen(EventDefine.ArmyInfoDataView_Change, _ => UpdateArmies());
    }

    void CreatArmy()
    {
        foreach (var army in cityObject?.GetCityArmyRecord?.Data ?? [])
            if (IsHome(army.ArmyUID))
                CreateOrQueue(GetEmptyFormationInfo(), VarStores.Of(army));
    }

    /// <summary>
    /// A null status counts as home too, so armies are shown even while ArmyInfoService isn't
    /// running.
    /// </summary>
    static bool IsHome(string army) =>
        API.DataService.Running<ArmyInfoService>()?.GetArmyDynamicStatus(army)
            is null
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;

    void UpdateArmies()
    {
        // Iterates over a copy, so that removing an army can't disturb the loop.
        foreach (var army in Walkers.OfType<FormationObject>().ToArray())
            if (!IsHome(army.ArmyUID))
                RemoveNpcObject(army.GetNpcID());
        // Comes after the removals: if the only place belonged to an army that has just left, one
        // that has just returned can take it.
        FillFreePlaces();
    }

    /// <summary>Gives free places to armies that had none, or that were away.</summary>
    void FillFreePlaces()
    {
        foreach (var army in cityObject?.GetCityArmyRecord?.Data ?? [])
            if (
                IsHome(army.ArmyUID)
                && !IsShownOrQueued<FormationObject>(army.ArmyUID)
                && GetEmptyFormationInfo() is { } freePlace
            )
                CreatNpcObject(freePlace, VarStores.Of(army));
        // Guests have no home check; a row in their table is enough.
        foreach (var guest in cityObject?.GetTransferArmyRecord?.Data ?? [])
            if (!IsShownOrQueued<TransferObject>(guest.ArmyUID) && GetEmptyTranferInfo() is { } freePlace)
                CreatNpcObject(freePlace, VarStores.Of(guest));
    }

    /// <summary>
    /// Returns whether the army is in the yard, or waits to be created because its place is outside the first view.
    /// </summary>
    bool IsShownOrQueued<T>(string army)
        where T : AssembleObject =>
        Walkers.OfType<T>().Any(shown => shown.ArmyUID == army)
        || WaitLoding.Values.Any(args => GetArmyUID(args?.Get<object?>()) == army);

    /// <summary>
    /// Gives null for any other kind of row, so queued people who aren't armies match no army.
    /// </summary>
    static string? GetArmyUID(object? army) => (army as CityArmyData)?.ArmyUID ?? (army as TransferArmyData)?.ArmyUID;

    void CreatTranferArmy()
    {
        foreach (var army in cityObject?.GetTransferArmyRecord?.Data ?? [])
            CreateOrQueue(GetEmptyTranferInfo(), VarStores.Of(army));
    }

    NpcInfo? GetEmptyFormationInfo() => FindFreePlace(Table?.GetFormationNpcs(CityType));

    NpcInfo? GetEmptyTranferInfo() => FindFreePlace(Table?.GetTranferNpcs(CityType));

    /// <summary>Returns the first free place, or null. Armies for which there is no place aren't shown.</summary>
    NpcInfo? FindFreePlace(DictionaryEx<int, NpcInfo>? places) =>
        places?.Values.FirstOrDefault(place =>
            GetPathingObject(place.Script, place.NpcID) is null && !WaitLoding.ContainsKey(place.NpcID)
        );

    void OnArmychange(ObjectEvent e) =>
        OnChange<FormationObject>(e, GetEmptyFormationInfo, army =>
            cityObject?.GetCityArmyRecord?.Exists(army) == true
        );

    void OnTranferArmyChange(ObjectEvent e) =>
        OnChange<TransferObject>(e, GetEmptyTranferInfo, army =>
            cityObject?.GetTransferArmyRecord?.Exists(army) == true
        );

    /// <summary>
    /// The place is passed as a function because only an added row needs the search.
    /// </summary>
    void OnChange<T>(ObjectEvent e, Func<NpcInfo?> findPlace, Predicate<string> isInCity)
        where T : AssembleObject
    {
        if (CityChange<object>.Here(e) is not { } change)
            return;
        switch (change.Mode)
        {
            case RecordMode.ADD when change.Row is { } newArmy:
                // Only the player's own armies can be away. One added while away is skipped here
                // and gets a place from UpdateArmies once it is home.
                var isAway = newArmy is CityArmyData ownArmy && !IsHome(ownArmy.ArmyUID);
                if (!isAway && findPlace() is { } freePlace)
                    CreatNpcObject(freePlace, VarStores.Of(newArmy));
                break;
            case RecordMode.UPDATE when change.Row is { } changedArmy:
                Walkers
                    .OfType<T>()
                    .FirstOrDefault(shown => shown.ArmyUID == GetArmyUID(changedArmy))
                    ?.Follow(changedArmy);
                break;
            // Compares all shown armies of this kind with the table instead of reading the event's
            // row, so one removal and a full clear work alike. With A, B and C shown and A and C
            // left in the table, B is removed and the others are refreshed.
            case RecordMode.REMOVE or RecordMode.CLEAR:
                foreach (var army in Walkers.OfType<T>().ToArray())
                    if (isInCity(army.ArmyUID))
                        army.ForceUpdate();
                    else
                        RemoveNpcObject(army.GetNpcID());
                FillFreePlaces();
                break;
        }
    }
}
