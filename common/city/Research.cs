namespace Common;

/// <summary>The time that an academy needs to research a technology.</summary>
public static class Research
{
    const long SecondsOfFirstLevel = 12 * 3600;

    /// <summary>
    /// Player properties that speed up research, in percent, by the branch of a technology from 1 on.
    /// </summary>
    public static readonly string[] Branches = ["STProduceSpeedAdd", "STMilitarySpeedAdd", "STInteriorSpeedAdd"];

    /// <summary>Returns the duration in seconds. Each level takes twice as long as the one before.</summary>
    /// <param name="speedBonus">Speed-up in percent.</param>
    public static long Seconds(int level, int speedBonus) =>
        (SecondsOfFirstLevel << (level - 1)) * 100 / (100 + speedBonus);
}
