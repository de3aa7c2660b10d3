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
    /// Returns the row whose title and icon a player shows. The honorary rank is used if it is higher than the real
    /// one.
    /// </summary>
    /// <param name="name">The text key of the title.</param>
    public NobilityConfInfo? GetShown(int rank, int honour, out string name)
    {
        var shown = GetNobilityInfoById(Math.Max(rank, honour));
        name = (rank < honour ? shown?.HonourName : shown?.Name) ?? "";
        return shown;
    }
}

[MemoryPackable]
public sealed partial class NobilityConfInfo
{
    public int ID { get; set; }
    public int NobilityID { get; set; }
    public int NobilityBuff { get; set; }
    public int AtkCityValue { get; set; }
    public int HonourNobilityBuff { get; set; }
    public int ContribMaxLimit { get; set; }
    public int ExploitMaxLimit { get; set; }
    public int CityAmountLimit { get; set; }
    public int CityLevelLimit { get; set; }
    public int GuildLimit { get; set; }
    public int GuildState { get; set; }
    public string Name { get; set; } = "";
    public string HonourName { get; set; } = "";
    public string IconSprite { get; set; } = "";
    public string IconTexture { get; set; } = "";
    public string GoogleId { get; set; } = "";
}
