namespace Common;

/// <summary>Limits for what an alliance's building can store for its armies and works.</summary>
public static class FortStores
{
    /// <summary>Returns the room for each resource, or for each class of reserves.</summary>
    public static int Room(int level, bool ofReserves) => level * (ofReserves ? 20_000 : 200_000);
}
