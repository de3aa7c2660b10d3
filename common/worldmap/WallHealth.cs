namespace Common;

/// <summary>The health of walls on the map, which is sent in percent.</summary>
public static class WallHealth
{
    /// <summary>The health of undamaged walls.</summary>
    public const int Full = 100;

    /// <summary>The health at or below which clients show a city or building burning.</summary>
    public const int Low = 20;
}
