using System.Text.Json;

namespace Generation;

/// <summary>
/// The places of a world's cities, and similar places at sea. They are read from a file that can be changed by hand.
/// </summary>
public sealed class PointsCfg
{
    static readonly JsonSerializerOptions lines = new() { WriteIndented = true };

    public PointData[] datas { get; set; } = [];

    public static PointsCfg Load(string file) => JsonSerializer.Deserialize<PointsCfg>(File.ReadAllText(file)) ?? new();

    public void Save(string file) => File.WriteAllText(file, JsonSerializer.Serialize(this, lines));

    // ---------- not in use

    /// <summary>
    /// Returns a copy whose places can be changed without changing the original. Only the lists in the places are
    /// shared.
    /// </summary>
    public PointsCfg Clone() => new() { datas = Array.ConvertAll(datas, static place => place with { }) };
}
