namespace Common;

/// <summary>What a building of an alliance keeps for the armies and works there.</summary>
public static class FortStores
{
    /// <summary>Of each resource, or of each kind of reserves.</summary>
    public static int Room(int level, bool ofReserves) => level * (ofReserves ? 20_000 : 200_000);
}
