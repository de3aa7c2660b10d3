namespace Common;

/// <summary>Land that costs an army soldiers on its way into a fight. Who waits there knows it, and loses none.</summary>
public static class HardGround
{
    const int Whole = 100;

    /// <summary>So many percent of each hero's soldiers.</summary>
    public static int Percent(Ground ground) => ground switch
    {
        Ground.Swamp => 2,
        Ground.Desert or Ground.Snow => 3,
        Ground.SnowMountain => 5,
        _ => 0,
    };

    public static int Lost(Ground ground, int soldiers) => soldiers * Percent(ground) / Whole;
    public static double Left(Ground ground) => (Whole - Percent(ground)) / (double)Whole;
}
