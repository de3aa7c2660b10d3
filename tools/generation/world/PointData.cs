namespace Generation;

/// <summary>The place of a city, or a similar place at sea.</summary>
/// <param name="type">A number of <see cref="AreaType"/>.</param>
/// <param name="climate">A number of <see cref="Climate"/>.</param>
public sealed record PointData(int id, int x, int y, int type, int climate)
{
    /// <summary>
    /// The name of the region in which the place lies. <see cref="level2Name"/> is the name of its province.
    /// </summary>
    public string level1Name { get; set; } = "";

    public string level2Name { get; set; } = "";
    public int level1ID { get; set; }
    public int level2ID { get; set; }

    // No code reads these values. They only keep what other tools have written to the same file.
    public int ruleID { get; set; }
    public List<int> lastRuleID { get; set; } = [];
    public int failtCount { get; set; }
    public int successCount { get; set; }
    public int tick { get; set; }
    public string info { get; set; } = "";
}
