using System.Text.Json;

namespace Generation;

/// <summary>The cities of a world, in a file that can be changed by hand.</summary>
public sealed class PointsCfg
{
    static readonly JsonSerializerOptions lines = new() { WriteIndented = true };

    public PointData[] datas { get; set; } = [];

    public static PointsCfg Load(string file) => JsonSerializer.Deserialize<PointsCfg>(File.ReadAllText(file)) ?? new();

    /// <summary>
    /// Returns a copy whose places can be changed without changing the original. Only the lists in the places are
    /// shared.
    /// </summary>
    public PointsCfg Clone() => new() { datas = Array.ConvertAll(datas, static place => place with { }) };

    public void Save(string file) => File.WriteAllText(file, JsonSerializer.Serialize(this, lines));
}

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

    // Notes of tools on the rules that they have tried on this place
    public int ruleID { get; set; }
    public List<int> lastRuleID { get; set; } = [];
    public int failtCount { get; set; }
    public int successCount { get; set; }
    public int tick { get; set; }
    public string info { get; set; } = "";
}
