namespace Common;

/// <summary>Limits for what an alliance's building can store for its armies and works.</summary>
public static class FortStores
{
    /// <summary>
    /// Returns how much a building of this level can store of each resource, or how many reserves of each class of
    /// soldiers.
    /// </summary>
    public static int Capacity(int level, bool ofReserves) => level * (ofReserves ? 20_000 : 200_000);
}
