namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet, and older names of members.
public sealed partial class ArmyInfoService
{
    public ArmyInfo? GetArmyInfoByGeneralUID(string? uid) => Slots.FirstOrDefault(army => army.generalUID == uid);

    public ARMY_STATIC_STATUS GetArmyStaticStatus(string UID) =>
        GetArmyInfoByUID(UID)?.Status ?? ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL;

    /// <summary>
    /// Returns the first army or empty slot of the city. If the city has neither, returns an empty slot of another
    /// city, or null.
    /// </summary>
    public ArmyInfo? GetArmyByCityUID(string cityUID) =>
        Slots.FirstOrDefault(army => army.strCityUID == cityUID) ?? GetEmptyArmy();

    public List<ArmyInfo> GetFreeArmy() => [.. Slots.Where(static army => !army.HasLeader)];

    public List<ArmyInfo> GetArmyByDynamicState(ARMY_DYNAMIC_STATUS state) =>
        [.. Slots.Where(army => army.GetMoveStatus() == state)];

    public bool HasUseArmy() => ArmyCount > 0;

    public int GetHasGeneralCount() => ArmyCount;

    public List<ArmyInfo> GetArmyGeneralsUID() => GetArmies();

    /// <summary>
    /// Returns whether an army could march to this place to fight. Distant places count as reachable without a check.
    /// </summary>
    public bool GetCanAttackByPos(int x, int y)
    {
        const int maxCheckedDistance = 100;
        var target = new IntVector2(x, y);
        var map = WorldMapManager.Instance;
        foreach (
            var start in GetArmies()
                .Select(static army => new IntVector2(army.nReturnX, army.nReturnY))
                .Append(API.Role.MainCityPos)
                .Distinct()
        )
            if (
                IntVector2.Distance(start, target) > maxCheckedDistance
                || map.PathComplete(map.FindPath(start, target, MarchType.PURPOSE_TYPE_FIGHT), target)
            )
                return true;
        return false;
    }

    // ---------- the heroes of an army

    public List<General> GetGeneralsByArmy(string armyUID) =>
        API.DataService.Running<GeneralInfoService>()?.GetGeneralByArmyUID(armyUID) ?? [];

    public bool PropScrollLimit(string armyUID, IntVector2 tile) =>
        HeroLessons.HaveLearnedAll(GetGeneralsByArmy(armyUID), tile);

    public bool EXPLimit(string armyUID, IntVector2 position) =>
        HeroLessons.GainNoExperience(GetGeneralsByArmy(armyUID), position);

    /// <summary>Returns how many soldiers the army's heroes can lead altogether.</summary>
    /// <param name="siege">The army's damage to the target's walls is added to this value.</param>
    public int GetMaxMaxSoldiers(string armyUID, int x, int y, ref int siege, out float stamina, out int staminaLimit)
    {
        const int maxStamina = 200;
        var heroes = GetGeneralsByArmy(armyUID);
        GetArmyStamina(heroes, out stamina, out staminaLimit);
        staminaLimit = heroes.Count == 0 ? maxStamina : Math.Min(maxStamina, staminaLimit);
        siege += (int)ArmyStrength.GetWallDamage(heroes, new(x, y));
        return heroes.Sum(static hero => hero.nMaxSoldiers);
    }

    public void GetArmyStamina(string armyUID, out float stamina, out int limit) =>
        GetArmyStamina(GetGeneralsByArmy(armyUID), out stamina, out limit);

    /// <summary>
    /// Finds the lowest stamina and the lowest stamina limit among the heroes. Both are -1 when there are no heroes.
    /// </summary>
    public static void GetArmyStamina(List<General>? heroes, out float stamina, out int limit)
    {
        stamina = (heroes ?? []).Select(static hero => hero.nStamina).DefaultIfEmpty(-1).Min();
        limit = (heroes ?? []).Select(static hero => hero.nMaxStamina).DefaultIfEmpty(-1).Min();
    }
}
