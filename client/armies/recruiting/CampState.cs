namespace Ordovan.GameLogic.Service;

/// <summary>The current state of a training camp.</summary>
/// <param name="CorpsType">101 for infantry, 102 for cavalry, 103 for archers.</param>
/// <param name="MaxOrder">The largest number of soldiers in one order.</param>
/// <param name="SpeedBonus">The bonus on the training speed in ten thousandths.</param>
/// <param name="Discount">The discount on the cost in ten thousandths.</param>
public sealed record CampState(
    int CorpsType,
    int MaxOrder,
    int PerMinute,
    long Reserve,
    long Capacity,
    int SpeedBonus,
    int Discount,
    BuildingRecruitData? Order
)
{
    /// <summary>Whether soldiers are in training.</summary>
    public bool IsBusy => Order?.RecruitEndTime > 0;
    public CorpsCostInfo? Cost => Tables.Get<CorpsCostSerializer>()?.GetCorpsCostInfo(CorpsType);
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
        var camp = new CampState(
            Recruits.ReserveOf(soldierClass),
            row?.TrainingNum ?? 0,
            row?.RecruitPerMin ?? 0,
            city?.CountReserves(soldierClass) ?? 0,
            Capacity: 0,
            SpeedBonus: 0,
            Discount: 0,
            city?.GetBuildingRecruitRecord?.GetData(buildType)
        );
        if (city is null)
            return camp;
        var stock = city.GetCityResourceRecord;
        return soldierClass switch
        {
            SoldierClass.Infantry => camp with
            {
                Capacity = (stock?.MaxRedifInfantry ?? 0) + city.InfRecruitExtLimit,
                SpeedBonus = city.InfRecruitSpeedAdd,
                Discount = city.InfRecruitCostRed,
            },
            SoldierClass.Cavalry => camp with
            {
                Capacity = (stock?.MaxRedifCavalry ?? 0) + city.CavRecruitExtLimit,
                SpeedBonus = city.CavRecruitSpeedAdd,
                Discount = city.CavRecruitCostRed,
            },
            _ => camp with
            {
                Capacity = (stock?.MaxRedifArcher ?? 0) + city.ArcRecruitExtLimit,
                SpeedBonus = city.ArcRecruitSpeedAdd,
                Discount = city.ArcRecruitCostRed,
            },
        };
    }

    /// <summary>The cost of one soldier, without the discount.</summary>
    public IEnumerable<(ResType Kind, long Each)> Costs =>
        Cost?.CostRes is not { } costOfOne
            ? []
            :
            [
                (ResType.RESOURCE_TYPE_CROP, costOfOne.Crop),
                (ResType.RESOURCE_TYPE_WOOD, costOfOne.Wood),
                (ResType.RESOURCE_TYPE_METAL, costOfOne.Metal),
                (ResType.RESOURCE_TYPE_STONE, costOfOne.Stone),
            ];

    /// <summary>
    /// The largest number of soldiers for a new order. The camp's capacity, the size of an order and the player's
    /// resources limit the number.
    /// </summary>
    public int MaxTrainable
    {
        get
        {
            var max = Math.Min(Capacity - Reserve, MaxOrder);
            foreach (var (kind, costOfOne) in Costs)
            {
                if (costOfOne == 0)
                    continue;
                var available = API.DataService.Running<ResourceInfoService>()?.Src(kind) ?? 0;
                max = Math.Min(max, Recruits.AffordableSoldiers(available, costOfOne, Discount));
            }
            return (int)Math.Max(0, max);
        }
    }
}
