namespace Common;

/// <summary>The training of soldiers, computed for client and server alike. Bonuses are in ten-thousandths.</summary>
public static class Recruits
{
    const double TenThousandths = 10_000;
    const int SecondsOfMinute = 60;
    const int FirstCamp = (int)BuildType.BUILD_TYPE_REDIF_INFANTRY;
    const int FirstReserve = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;

    /// <summary>All classes of soldiers.</summary>
    public static readonly IReadOnlyList<SoldierClass> Classes = Enum.GetValues<SoldierClass>();

    const int BranchOffset = BuildingKinds.BranchOffset;

    const long SoldiersFedByLand = 600_000;
    const int SoldiersPerCrop = 10;

    /// <summary>
    /// Returns the crop that a player's reserves eat in an hour. The land feeds a large number of soldiers, and only
    /// those beyond that number need any.
    /// </summary>
    public static long CropEaten(long reserves) => Math.Max(0, reserves - SoldiersFedByLand) / SoldiersPerCrop;

    /// <summary>Returns the contribution that it costs to take soldiers into an army at a fort.</summary>
    /// <param name="contributionPerSoldier">The contribution for one soldier, which can be less than 1.</param>
    public static long Contribution(long count, float contributionPerSoldier) =>
        (long)MathF.Ceiling(count * contributionPerSoldier);

    /// <summary>Returns how many soldiers a contribution pays for.</summary>
    public static long PaidBy(long contribution, float contributionPerSoldier) =>
        (long)(contribution / contributionPerSoldier);

    /// <summary>Returns the class of soldiers that a kind of building trains, or null if it trains none.</summary>
    public static SoldierClass? ClassOf(int building)
    {
        // The buildings of branch cities have higher numbers. Numbers above those belong to other things.
        if (building >= 2 * BranchOffset)
            return null;
        var index = building % BranchOffset - FirstCamp;
        return index >= 0 && index < Classes.Count ? Classes[index] : null;
    }

    public static int CampOf(SoldierClass soldierClass, bool inBranchCity) =>
        FirstCamp + (int)soldierClass + (inBranchCity ? BranchOffset : 0);

    /// <summary>Returns the number that tables use for the reserves of a class.</summary>
    public static int ReserveOf(SoldierClass soldierClass) => FirstReserve + (int)soldierClass;

    /// <summary>Returns the class of soldiers whose reserves have this number, or null for other goods.</summary>
    public static SoldierClass? ClassOfReserve(long kind)
    {
        var index = kind - FirstReserve;
        return index >= 0 && index < Classes.Count ? Classes[(int)index] : null;
    }

    /// <summary>
    /// Returns how much of an army's load one unit of a kind takes. A soldier takes twice as much as anything else.
    /// </summary>
    public static int WeightOf(long kind) => ClassOfReserve(kind) is null ? 1 : 2;

    /// <summary>Returns what the training of soldiers costs. The reduction is in ten-thousandths.</summary>
    public static long Cost(long costPerSoldier, int count, int reduction) =>
        (long)(costPerSoldier * count * (1 - reduction / TenThousandths));

    /// <summary>Returns how many soldiers a stock of a resource pays for.</summary>
    /// <param name="costPerSoldier">The amount that one soldier costs without the reduction.</param>
    public static long AffordableSoldiers(long stock, long costPerSoldier, int reduction) =>
        (long)(stock / (costPerSoldier * (1 - reduction / TenThousandths)));

    /// <summary>Returns how many seconds the training of soldiers takes, or 0 if the camp trains none.</summary>
    public static long Seconds(int perMinute, int count, int speedBonus) =>
        perMinute < 1
            ? 0
            : (long)Math.Ceiling(SecondsOfMinute * (double)count / perMinute / (1 + speedBonus / TenThousandths));
}
