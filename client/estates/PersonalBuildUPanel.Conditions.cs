/*
 * Builds the condition rows that Refresh shows for the next level: the building limit, the castle
 * level, then the prices. FindObstacle reports the first unmet condition, so this order decides
 * which reason the player reads.
 */
namespace Ordovan.GameLogic.UI;

// The conditions for the next level.
public sealed partial class PersonalBuildUPanel
{
    IEnumerable<ResLoopScrollItemData> GetConditions(DPersonalBuildInfo.LvInfo next)
    {
        // Only a new building adds to the count, so upgrades skip the limit. Refresh has already
        // returned if mBuildInfo is null.
        if (IsNew && GetCountCondition(mBuildInfo!.BuildingType) is { } count)
            yield return count;
        var castleLevel = API.Role.MainCityLevel;
        var neededLevel = next.GetNeededCastleLevel(WorldMapManager.ProvinceAt(mPosX, mPosY));
        yield return new(
            castleLevel >= neededLevel,
            // "Castle level {0}"
            API.Text.GetUIString("PersonBuilding08", Wording.Cost(castleLevel, neededLevel))
        )
        {
            Obstacle = API.Text.GetUIString(EstateRules.NeedsCastle, neededLevel),
        };
        foreach (var price in GetOwnPrices(next.UpgradeCapitalConsume, next.ItemConsume, next.UpgradeResourceConsume))
            yield return price;
    }

    /// <summary>
    /// Returns the condition about how many buildings of this group the player can have, or null if there is no limit.
    /// </summary>
    static ResLoopScrollItemData? GetCountCondition(PersonalBuildingType group)
    {
        // Without limits for the group or a running service, the row is left out and blocks
        // nothing.
        if (
            Tables.Get<DPerBuildCountInfoSer>()?.GetByBuildingType((int)group) is not { } limits
            || API.DataService.Running<PersonalBuildDataService>() is not { } estates
        )
            return null;
        // Counts the player's buildings of the group at whatever level, including unfinished ones
        // at level 0.
        var count = estates.GetBuildCountByPersonalBuildType(group);
        var maxCount = EstateRules.MaxBuildings(
            limits.BaseCount + limits.NewWorldAdd,
            limits.AdvLevel,
            limits.AdvNobility,
            API.Role.Level,
            API.Role.Nobility
        );
        // FindObstacle shows this text when the condition is unmet; with a null Obstacle it would
        // fall back to the resources message.
        return CountCondition(count, maxCount, API.Text.GetUIString(limits.CondDesc)) with
        {
            Obstacle = API.Text.GetUIString(EstateRules.HasAllOfGroup),
        };
    }
}
