namespace Common;

/// <summary>What client and server reckon alike of soldiers who are being trained. Bonuses are in ten-thousandths.</summary>
public static class Recruits
{
    const double Whole = 10_000;
    const int SecondsOfMinute = 60;
    const int FirstCamp = 2, Classes = 3, BranchCities = 100, FirstReserve = 101;

    const long FedByTheLand = 600_000;
    const int EatersOfOneCrop = 10;

    /// <summary>The crop that this many reserves of a player eat in an hour. A great many live off the land.</summary>
    public static long Eaten(long reserves) => Math.Max(0, reserves - FedByTheLand) / EatersOfOneCrop;

    /// <summary>The contribution that soldiers cost whom an army takes in at a fort.</summary>
    /// <param name="each">Parts of one.</param>
    public static long Contribution(long count, float each) => (long)MathF.Ceiling(count * each);

    /// <summary>How many soldiers this contribution pays for.</summary>
    public static long PaidBy(long contribution, float each) => (long)(contribution / each);

    /// <summary>The soldiers that a kind of building trains: 0 on foot, 1 riders, 2 archers, -1 for buildings that train nobody.</summary>
    public static int ClassOf(int building) =>
        building < 2 * BranchCities && building % BranchCities - FirstCamp is >= 0 and < Classes and var soldiers ? soldiers : -1;

    public static int CampOf(int soldiers, bool inBranchCity) => FirstCamp + soldiers + (inBranchCity ? BranchCities : 0);

    /// <summary>What tables call the reserves of this class.</summary>
    public static int ReserveOf(int soldiers) => FirstReserve + soldiers;

    /// <summary>The room that one of a kind takes in an army's load: a soldier as much as two of anything else.</summary>
    public static int WeightOf(long kind) => kind is >= FirstReserve and < FirstReserve + Classes ? 2 : 1;

    public static long Cost(long each, int count, int reduction) => (long)(each * count * (1 - reduction / Whole));

    /// <summary>How many soldiers of that cost these stores pay for.</summary>
    public static long Payable(long stock, long each, int reduction) => (long)(stock / (each * (1 - reduction / Whole)));

    public static long Seconds(int perMinute, int count, int faster) =>
        perMinute < 1 ? 0 : (long)Math.Ceiling(SecondsOfMinute * (double)count / perMinute / (1 + faster / Whole));
}
