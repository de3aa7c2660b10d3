namespace Ordovan.GameLogic.Service;

/// <summary>The fights of the player's armies, and which of them the player has already looked at.</summary>
public static class FightNotices
{
    /// <summary>The ids of the armies whose current fight the player has already looked at.</summary>
    static readonly HashSet<string> seen = [];

    static FightNotices() => StaticState.OnReset(seen.Clear);

    /// <summary>Returns the player's armies that are fighting.</summary>
    /// <param name="standing">The player's armies that stand on the map.</param>
    public static List<FightArmyItemData> FindAll(List<ArmyPos> standing) =>
        [
            .. from place in standing
            where place.State == ArmyStateOnGrid.GRID_STATUS_BATTLE
            let army = API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(place.strArmyUID)
            where army is not null
            select new FightArmyItemData(army, place.nPosX, place.nPosY),
        ];

    /// <summary>
    /// Returns the player's armies that are fighting, except for fights that the player has already looked at.
    /// </summary>
    /// <inheritdoc cref="FindAll"/>
    public static List<FightArmyItemData> FindNew(List<ArmyPos> standing) =>
        FindAll(standing).FindAll(static fight => !seen.Contains(fight.armyInfo.strUID));

    public static void MarkAsSeen(FightArmyItemData fight) => seen.Add(fight.armyInfo.strUID);

    /// <summary>Forgets the fights that are over, so that the next fight of the same army is a new one.</summary>
    /// <inheritdoc cref="FindAll"/>
    public static void ForgetEnded(List<ArmyPos> standing) =>
        seen.IntersectWith(
            standing
                .Where(static army => army.State == ArmyStateOnGrid.GRID_STATUS_BATTLE)
                .Select(static army => army.strArmyUID)
        );
}
