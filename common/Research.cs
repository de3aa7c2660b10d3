namespace Common;

/// <summary>How the scholars of an academy study.</summary>
public static class Research
{
    const long First = 12 * 3600;

    /// <summary>Player properties, by the branch of a technology, from 1: how much faster those of this branch go, in percent.</summary>
    public static readonly string[] Branches = ["STProduceSpeedAdd", "STMilitarySpeedAdd", "STInteriorSpeedAdd"];

    /// <summary>Each level takes twice as long as the one before.</summary>
    /// <param name="faster">In percent.</param>
    public static long Seconds(int level, int faster) => (First << (level - 1)) * 100 / (100 + faster);
}
