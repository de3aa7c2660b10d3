namespace Ordovan.GameLogic.Service;

/// <summary>The current state of a training camp.</summary>
/// <param name="CorpsType">101 for infantry, 102 for cavalry, 103 for archers.</param>
/// <param name="Most">The largest number of soldiers in one order.</param>
/// <param name="Faster">The bonus on the training speed in ten thousandths.</param>
/// <param name="Cheaper">The discount on the cost in ten thousandths.</param>
public sealed record CampState(
    int CorpsType,
    int Most,
    int PerMinute,
    long Reserve,
    long Capacity,
    int Faster,
    int Cheaper,
    BuildingRecruitData? Order
)
{
    public bool Busy => Order?.RecruitEndTime > 0;
    public CorpsCostInfo? Cost => Tables.Get<CorpsCostSerializer>()?.GetCorpsCostInfo(CorpsType);
    public bool CanTrain => !Busy && Affordable > 0;

    /// <param name="city">Null when the city isn't loaded. Then nothing can be trained.</param>
    public static CampState Of(VirtualCityObject? city, int buildType)
    {
        var soldiers = Recruits.ClassOf(buildType);
        var level = city?.GetBuildingRecord?.GetBuildInfoByType(buildType)?.mBuildLevel ?? 0;
        var row = Tables
            .Get<RecruitingRedifSerializer>()
            ?.GetRecruitingredifInfo(BuildingKinds.InMainCity(buildType), level);
        var (reserve, room, faster, cheaper) = (soldiers, city, city?.GetCityResourceRecord) switch
        {
            (0, { }, var stock) => (
                city.RedifInfantry,
                (stock?.MaxRedifInfantry ?? 0) + city.InfRecruitExtLimit,
                city.InfRecruitSpeedAdd,
                city.InfRecruitCostRed
            ),
            (1, { }, var stock) => (
                city.RedifCavalry,
                (stock?.MaxRedifCavalry ?? 0) + city.CavRecruitExtLimit,
                city.CavRecruitSpeedAdd,
                city.CavRecruitCostRed
            ),
            (2, { }, var stock) => (
                city.RedifArcher,
                (stock?.MaxRedifArcher ?? 0) + city.ArcRecruitExtLimit,
                city.ArcRecruitSpeedAdd,
                city.ArcRecruitCostRed
            ),
            _ => (0, 0, 0, 0),
        };
        return new(
            Recruits.ReserveOf(soldiers),
            row?.TrainingNum ?? 0,
            row?.RecruitPerMin ?? 0,
            reserve,
            room,
            faster,
            cheaper,
            city?.GetBuildingRecruitRecord?.GetData(buildType)
        );
    }

    /// <summary>The cost of one soldier.</summary>
    public IEnumerable<(ResType Kind, long Each)> Costs =>
        Cost?.CostRes is not { } each
            ? []
            :
            [
                (ResType.RESOURCE_TYPE_CROP, each.Crop),
                (ResType.RESOURCE_TYPE_WOOD, each.Wood),
                (ResType.RESOURCE_TYPE_METAL, each.Metal),
                (ResType.RESOURCE_TYPE_STONE, each.Stone),
            ];

    /// <summary>
    /// How many soldiers can be trained now. The camp's capacity, the size of an order and the player's resources limit
    /// the number.
    /// </summary>
    public int Affordable
    {
        get
        {
            var most = Math.Min(Capacity - Reserve, Most);
            foreach (var (kind, each) in Costs)
                if (each > 0)
                    most = Math.Min(
                        most,
                        Recruits.AffordableSoldiers(
                            API.DataService.Running<ResourceInfoService>()?.Src(kind) ?? 0,
                            each,
                            Cheaper
                        )
                    );
            return (int)Math.Max(0, most);
        }
    }
}
