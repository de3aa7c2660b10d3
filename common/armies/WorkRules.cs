namespace Common;

/// <summary>Conditions for the work that armies do on tiles. Client and server share them.</summary>
public static class WorkRules
{
    const int HeroesForWork = 5;

    /// <summary>The lowest level of a field on which armies can gather or train.</summary>
    public const int MinFieldLevel = 2;

    /// <summary>Returns the smallest number of heroes that an army needs. Training has no such limit.</summary>
    public static int MinHeroes(CollectType work) =>
        work is CollectType.CT_COLLECT or CollectType.CT_SEARCH or CollectType.CT_SALVAGE ? HeroesForWork : 0;

    /// <summary>Returns how many more times a player can start this work today.</summary>
    /// <param name="maximum">The limit for each day.</param>
    /// <param name="finished">How often armies have finished it today.</param>
    /// <param name="atWork">The number of armies that are doing it now.</param>
    /// <param name="onTheWay">The number of armies that are marching there.</param>
    public static int RemainingToday(int maximum, int finished, int atWork, int onTheWay) =>
        Math.Max(0, maximum - finished - atWork - onTheWay);

    /// <summary>Returns whether armies can gather or train on a field.</summary>
    /// <param name="resource">The resource that the field yields. Rare land isn't suitable.</param>
    public static bool IsSuitable(int resource, int level) =>
        resource is >= (int)ResType.RESOURCE_TYPE_CROP and <= (int)ResType.RESOURCE_TYPE_STONE
        && level >= MinFieldLevel;
}
