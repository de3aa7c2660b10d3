namespace Common;

/// <summary>The bonuses of a city's camps for one class of soldiers.</summary>
/// <param name="Speed">By how much they train faster, in ten-thousandths.</param>
/// <param name="Discount">By how much the training costs less, in ten-thousandths.</param>
/// <param name="Capacity">For how many more reserves they have room.</param>
public readonly record struct CampBonuses(int Speed, int Discount, int Capacity);

/// <summary>
/// Rules for the reserves that camps train, and for taking them into armies. Client and server share them. Discounts
/// and bonuses on speed are in ten-thousandths.
/// </summary>
public static class Recruits
{
    const double TenThousandths = 10_000;
    const int SecondsOfMinute = 60;

    // The numbers from which CropEaten calculates how much crop reserves eat.
    const long SoldiersFedByLand = 600_000;
    const int SoldiersPerCrop = 10;

    const int FirstCamp = (int)BuildType.BUILD_TYPE_REDIF_INFANTRY;
    const int FirstReserve = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;

    /// <summary>The game's setting for the contribution that a soldier costs who joins an army in a fort.</summary>
    public const string ContributionSetting = "RecruitCoefficient";

    // The text keys of reasons why soldiers can't be trained, or can't join an army.
    public const string CampsAreFull = "UIRecruitArmy10"; // "Your camps can't hold that many."
    public const string FortHasNoReserves = "Fort_NoReserves";
    public const string NobodyCanJoin = "Army_NobodyLeft";
    public const string RanksAreFull = "March_Full";

    /// <summary>All classes of soldiers.</summary>
    public static readonly IReadOnlyList<SoldierClass> Classes = Enum.GetValues<SoldierClass>();

    /// <summary>
    /// The ids that reserves have in rewards, in the order of <see cref="Classes"/>. They are also the text keys of
    /// their names.
    /// </summary>
    public static readonly string[] RewardIds = ["CityResInfantry", "CityResCavalry", "CityResArcher"];

    /// <summary>
    /// Returns the crop that a player's reserves eat in an hour. The land feeds a large number of soldiers, and only
    /// those beyond that number need any.
    /// </summary>
    public static long CropEaten(long reserves) => Math.Max(0, reserves - SoldiersFedByLand) / SoldiersPerCrop;

    /// <summary>Returns how many reserves can join a hero.</summary>
    /// <param name="missing">The number of soldiers whom the hero can still lead, or fewer if the player wants fewer
    /// or has too little contribution in a fort.</param>
    /// <param name="resources">How much there is of each resource, and how much of it a soldier costs.</param>
    public static long MaxJoining(long missing, long reserves, IEnumerable<(long Available, long Price)> resources)
    {
        var max = Math.Min(missing, reserves);
        foreach (var (available, price) in resources)
            if (price > 0)
                max = Math.Min(max, available / price);
        return Math.Max(0, max);
    }

    /// <summary>Returns the contribution that it costs to take soldiers into an army at a fort.</summary>
    /// <param name="contributionPerSoldier">The contribution for one soldier, which can be less than 1.</param>
    public static long Contribution(long count, float contributionPerSoldier) =>
        (long)MathF.Ceiling(count * contributionPerSoldier);

    /// <summary>Returns how many soldiers a contribution pays for.</summary>
    /// <param name="contributionPerSoldier">The contribution for one soldier, or 0 if it doesn't limit them.</param>
    public static long PaidBy(long contribution, float contributionPerSoldier) =>
        contributionPerSoldier > 0 ? (long)(contribution / contributionPerSoldier) : long.MaxValue;

    /// <summary>Returns the class of soldiers that a kind of building trains, or null if it trains none.</summary>
    public static SoldierClass? ClassOf(int building)
    {
        // Camps can also have the numbers for branch cities. Numbers above those belong to other things.
        if (building >= 2 * BuildingKinds.BranchOffset)
            return null;
        var index = BuildingKinds.InMainCity(building) - FirstCamp;
        return index >= 0 && index < Classes.Count ? Classes[index] : null;
    }

    public static int CampOf(SoldierClass soldierClass) => FirstCamp + (int)soldierClass;

    /// <summary>Returns the number that tables use for the reserves of a class.</summary>
    public static int ReserveOf(SoldierClass soldierClass) => FirstReserve + (int)soldierClass;

    /// <summary>Returns the class of soldiers whose reserves have this number, or null for other goods.</summary>
    public static SoldierClass? ClassOfReserve(long kind)
    {
        var index = kind - FirstReserve;
        return index >= 0 && index < Classes.Count ? Classes[(int)index] : null;
    }

    /// <summary>Returns what the training of soldiers costs.</summary>
    public static long Cost(long costPerSoldier, int count, int discount) =>
        (long)(costPerSoldier * count * (1 - discount / TenThousandths));

    /// <summary>Returns how many soldiers a stock of a resource pays for.</summary>
    /// <param name="costPerSoldier">The amount that one soldier costs without the discount.</param>
    public static long AffordableSoldiers(long stock, long costPerSoldier, int discount) =>
        (long)(stock / (costPerSoldier * (1 - discount / TenThousandths)));

    /// <summary>Returns how many seconds the training of soldiers takes, or 0 if the camp trains none.</summary>
    public static long Seconds(int perMinute, int count, int speedBonus) =>
        perMinute < 1
            ? 0
            : (long)Math.Ceiling(SecondsOfMinute * (double)count / perMinute / (1 + speedBonus / TenThousandths));
}
