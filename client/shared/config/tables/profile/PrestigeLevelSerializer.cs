using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The player's levels. The first row is level 1. MaxPrestige is the total prestige at which the level ends.
/// </summary>
public sealed partial class PrestigeLevelSerializer : Serializer<PrestigeLevelInfo>, ITableFile
{
    public static string FileName => "PrestigeLevel";

    /// <summary>The highest level that players can reach.</summary>
    public int MaxLevel => mArrays is { Length: > 0 } rows ? rows[^1].Level : 0;

    /// <summary>
    /// Returns the progress within the current level, from 0 to 1. Also sets <paramref name="sub"/> to the prestige
    /// earned in this level, and <paramref name="subMax"/> to the prestige that it needs. Above the last level, both
    /// stay as they are.
    /// </summary>
    public float GetLevelPercent(int currentPrestige, ref int sub, ref int subMax)
    {
        var start = 0;
        foreach (var row in mArrays ?? [])
        {
            if (currentPrestige <= row.MaxPrestige)
            {
                sub = currentPrestige - start;
                subMax = row.MaxPrestige - start;
                return subMax == 0 ? 0 : (float)sub / subMax;
            }
            start = row.MaxPrestige;
        }
        return 0;
    }

    /// <summary>Returns the limits that a level raises, as an id in the table CityPropPack.</summary>
    public string GetPropPackID(int level) => mArrays.First(level, static (row, l) => row.Level == l)?.PropPackID ?? "";
}

/// <summary>One level of the player.</summary>
[MemoryPackable]
public sealed partial class PrestigeLevelInfo
{
    public int ID { get; set; }
    public int Level { get; set; }

    /// <summary>The total prestige at which this level of the player ends.</summary>
    public int MaxPrestige { get; set; }

    /// <summary>The limits that the level raises: a row of the table CityPropPack.</summary>
    public string PropPackID { get; set; } = "";
}
