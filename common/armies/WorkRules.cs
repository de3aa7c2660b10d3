namespace Common;

/// <summary>Conditions for the work that armies do on tiles. Client and server share them.</summary>
public static class WorkRules
{
    /// <summary>The smallest number of heroes that an army needs to gather, search or salvage.</summary>
    public const int MinHeroes = 5;

    /// <summary>The lowest level of a field on which armies can gather or train.</summary>
    public const int MinFieldLevel = 2;

    /// <summary>Returns whether armies can gather or train on a field.</summary>
    /// <param name="resource">The resource that the field yields. Rare land isn't suitable.</param>
    public static bool IsSuitable(int resource, int level) =>
        resource is >= (int)ResType.RESOURCE_TYPE_CROP and <= (int)ResType.RESOURCE_TYPE_STONE
        && level >= MinFieldLevel;
}
