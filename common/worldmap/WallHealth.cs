namespace Common;

/// <summary>The health of walls on the map, which is sent in percent.</summary>
public static class WallHealth
{
    /// <summary>The health of undamaged walls.</summary>
    public const int Full = 100;

    /// <summary>The health at or below which clients show a city or building burning.</summary>
    public const int Low = 20;

    /// <summary>Returns the health in percent. Places without walls count as undamaged.</summary>
    public static int InPercent(int walls, int fullWalls) => fullWalls > 0 ? Full * walls / fullWalls : Full;
}
