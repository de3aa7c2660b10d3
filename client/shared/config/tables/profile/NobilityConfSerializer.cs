using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The ranks of nobility, with the requirements of each.</summary>
public sealed class NobilityConfSerializer : Serializer<NobilityConfInfo>, ITableFile
{
    public static string FileName => "NobilityConf";

    Dictionary<int, NobilityConfInfo>? byNobilityID;

    public NobilityConfInfo? GetNobilityInfoById(int NobilityID) =>
        mArrays.Find(ref byNobilityID, NobilityID, static row => row.NobilityID);

    /// <summary>
    /// Returns the row whose title and icon a player shows. The honour is used if it is higher than the rank.
    /// </summary>
    /// <param name="name">The text key of the title.</param>
    public NobilityConfInfo? GetShown(int rank, int honour, out string name)
    {
        var shown = GetNobilityInfoById(Math.Max(rank, honour));
        name = (rank < honour ? shown?.HonourName : shown?.Name) ?? "";
        return shown;
    }
}

/// <summary>A rank of nobility.</summary>
[MemoryPackable]
public sealed partial class NobilityConfInfo
{
    public int ID { get; set; }

    /// <summary>The number of the rank, the same as its id.</summary>
    public int NobilityID { get; set; }

    /// <summary>The limits that the rank raises: a row of the table CityPropPack.</summary>
    public int NobilityBuff { get; set; }

    /// <summary>The damage to walls that the player must have done in total for this rank.</summary>
    public int AtkCityValue { get; set; }

    /// <summary>The gifts for receiving this rank as an honour: a row of the table CityPropPack.</summary>
    public int HonourNobilityBuff { get; set; }

    /// <summary>Returns what a player needs for this rank.</summary>
    public NobilityNeeds GetNeeds() =>
        new(AtkCityValue, ExploitMaxLimit, CityAmountLimit, CityLevelLimit, GuildLimit == 0 ? 0 : GuildState);

    /// <summary>Not in use: the table has no such column.</summary>
    public int ContribMaxLimit { get; set; }

    /// <summary>The total exploit that the player needs for this rank.</summary>
    public int ExploitMaxLimit { get; set; }

    /// <summary>How many cities and outposts the player needs for this rank.</summary>
    public int CityAmountLimit { get; set; }

    /// <summary>The level that the cities needed for this rank must have.</summary>
    public int CityLevelLimit { get; set; }

    /// <summary>1 if the player's alliance must have reached the rank GuildState.</summary>
    public int GuildLimit { get; set; }

    /// <summary>The rank that the player's alliance needs, as in the enum GuildLevel.</summary>
    public int GuildState { get; set; }
    public string Name { get; set; } = "";

    /// <summary>The text key of the title of the honour with the same number.</summary>
    public string HonourName { get; set; } = "";

    /// <summary>The name of the rank's icon.</summary>
    public string IconSprite { get; set; } = "";

    /// <summary>Not in use: the name of the rank's large picture.</summary>
    public string IconTexture { get; set; } = "";

    /// <summary>The achievement in Google Play. The table has no such column.</summary>
    public string GoogleId { get; set; } = "";
}
