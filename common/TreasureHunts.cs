namespace Common;

/// <summary>When alliances may have the land searched for treasure.</summary>
public static class TreasureHunts
{
    /// <summary>The later a world began, the later its first era with treasures.</summary>
    public static int FirstEra(int worldType) => worldType is >= 0 and <= 4 ? Math.Max(3, worldType + 2) : 0;
}
