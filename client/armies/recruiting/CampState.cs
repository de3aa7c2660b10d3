namespace Ordovan.GameLogic.Service;

/// <summary>The current state of a training camp, for its window and its red point.</summary>
/// <param name="MaxOrder">The largest number of soldiers in one order.</param>
/// <param name="PerMinute">How many soldiers the camp trains in a minute, without bonuses.</param>
/// <param name="Reserve">The number of reserves of this class in the city.</param>
/// <param name="Capacity">The number of reserves of this class for which the city has room.</param>
public sealed record CampState(
    SoldierClass SoldierClass,
    int MaxOrder,
    int PerMinute,
    long Reserve,
    long Capacity,
    CampBonuses Bonuses,
    BuildingRecruitData? Order
)
{
    /// <summary>Whether soldiers are in training.</summary>
    public bool IsBusy => Order?.RecruitEndTime > 0;
    public bool CanTrain => !IsBusy && MaxTrainable > 0;

    /// <param name="city">Null when the city isn't loaded. Then nothing can be trained.</param>
    public static CampState Of(VirtualCityObject? city, int buildType)
    {
        // A window that was opened without a building shows an empty infantry camp.
        var soldierClass = Recruits.ClassOf(buildType) ?? SoldierClass.Infantry;
        var level = city?.GetBuildingRecord?.GetBuildInfoByType(buildType)?.mBuildLevel ?? 0;
        var row = Tables
            .Get<RecruitingRedifSerializer>()
            ?.GetRecruitingredifInfo(BuildingKinds.InMainCity(buildType), level);
        return new(
            soldierClass,
            row?.TrainingNum ?? 0,
            row?.RecruitPerMin ?? 0,
            city?.CountReserves(soldierClass) ?? 0,
            city?.GetReserveCapacity(soldierClass) ?? 0,
            city?.GetCampBonuses(soldierClass) ?? default,
            city?.GetBuildingRecruitRecord?.GetData(buildType)
        );
    }

    /// <summary>
    /// What one soldier costs without the discount, and what the player has, for each of
    /// <see cref="TroopCost.ResourceKinds"/>.
    /// </summary>
    public IEnumerable<(long Each, long Available)> Costs =>
        TroopCost
            .GetResourcesOfOne(Recruits.ReserveOf(SoldierClass))
            .Zip(TroopCost.ResourceKinds, static (each, kind) =>
                (each, API.DataService.Running<ResourceInfoService>()?.Src(kind) ?? 0)
            );

    /// <summary>
    /// The largest number of soldiers for a new order. The camp's capacity, the size of an order and the player's
    /// resources limit the number.
    /// </summary>
    public int MaxTrainable
    {
        get
        {
            var max = Math.Min(Capacity - Reserve, MaxOrder);
            foreach (var (each, available) in Costs)
                if (each > 0)
                    max = Math.Min(max, Recruits.AffordableSoldiers(available, each, Bonuses.Discount));
            return (int)Math.Max(0, max);
        }
    }

    /// <summary>Returns the reason why this many soldiers can't be trained, or an empty string when they can.</summary>
    public string GetObstacle(int count)
    {
        var minCount = Math.Max(1, count);
        if (Reserve + minCount > Capacity)
            return API.Text.GetSysString(Recruits.CampsAreFull);
        foreach (var (index, (each, available)) in Costs.Index())
            if (available < Recruits.Cost(each, minCount, Bonuses.Discount))
                return TroopCost.GetShortageText(index);
        return count == 0 ? API.Text.GetUIString("UI_Camp_HowMany") : "";
    }
}
