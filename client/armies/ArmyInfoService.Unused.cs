namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class ArmyInfoService
{
    public ArmyInfo? GetArmyInfoByGeneralUID(string? uid) => Armies.FirstOrDefault(army => army.generalUID == uid);

    public ARMY_STATIC_STATUS GetArmyStaticStatus(string UID) =>
        GetArmyInfoByUID(UID)?.Status ?? ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL;

    /// <summary>
    /// Returns the first army or empty slot of the city. If the city has neither, returns an empty slot of another
    /// city, or null.
    /// </summary>
    public ArmyInfo? GetArmyByCityUID(string cityUID) =>
        Armies.FirstOrDefault(army => army.strCityUID == cityUID) ?? GetEmptyArmy();

    public List<ArmyInfo> GetFreeArmy() => [.. Armies.Where(army => !HasLeader(army))];

    public List<ArmyInfo> GetArmyByDynamicState(ARMY_DYNAMIC_STATUS state) =>
        [.. Armies.Where(army => army.GetMoveStatus() == state)];
}
