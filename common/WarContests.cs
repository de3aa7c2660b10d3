namespace Common;

/// <summary>The two contests of each war: for beaten soldiers, and for broken walls. Newer worlds give more for both.</summary>
public static class WarContests
{
    const int ForSoldiers = 18, ForWalls = 21, Worlds = 3;

    /// <summary>The row of the contests' table.</summary>
    public static int Of(int worldType, bool walls) => (walls ? ForWalls : ForSoldiers) + Math.Clamp(worldType, 1, Worlds) - 1;
}
