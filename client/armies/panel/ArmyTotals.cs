namespace Ordovan.GameLogic.Service;

/// <summary>The totals of all armies of the player.</summary>
/// <param name="MaxArmies">The largest number of armies that the player can have.</param>
/// <param name="Reserves">The infantry, cavalry and archers in the reserves of all cities.</param>
/// <param name="HourlyConsumption">How much crop, wood, metal and stone the armies consume per hour.</param>
public sealed record ArmyTotals(int Armies, int MaxArmies, long Soldiers, long[] Reserves, long[] HourlyConsumption)
{
    public static ArmyTotals Calculate()
    {
        var armies = API.DataService.Running<ArmyInfoService>();
        var cities = RedifInfo.GetAll();
        return new(
            armies?.GetHasGeneralCount() ?? 0,
            API.Role.CreateArmyMaxCount,
            armies?.GetCurrentSoldierCount() ?? 0,
            [.. Enumerable.Range(0, 3).Select(kind => cities.Sum(city => city.GetReserves(kind).RedifCount))],
            [
                .. Enumerable
                    .Range(1, 4)
                    .Select(static kind =>
                        (long)(
                            API.DataService.Running<ResourceInfoService>()?.GetResource((ResType)kind)?.mHourConsume
                            ?? 0
                        )
                    ),
            ]
        );
    }
}
