using System.Text.Json;

namespace Generation;

/// <summary>The cities of a world, in a file that can be changed by hand.</summary>
public sealed class PointsCfg
{
    static readonly JsonSerializerOptions lines = new() { WriteIndented = true };

    public PointData[] datas { get; set; } = [];

    public static PointsCfg Load(string file) => JsonSerializer.Deserialize<PointsCfg>(File.ReadAllText(file)) ?? new();
    public void Save(string file) => File.WriteAllText(file, JsonSerializer.Serialize(this, lines));
}

/// <param name="type">A number of <see cref="AreaType"/>.</param>
/// <param name="climate">A number of <see cref="Climate"/>.</param>
public sealed record PointData(int id, int x, int y, int type, int climate);
