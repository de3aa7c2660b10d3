using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The resource tiles of the world map by type and level.</summary>
public sealed class ResourcesBlockSerializer : Serializer<ResourcesblockInfo>, ITableFile
{
    public static string FileName => "ResourcesBlock";

    Dictionary<(int ResType, int ResLevel), ResourcesblockInfo>? byResTypeResLevel;
    Dictionary<int, ResourcesblockInfo>? byID;
    Dictionary<string, ResourcesblockInfo>? byCard;

    public ResourcesblockInfo? GetRessourceInfo(int resType, int resLevel) =>
        mArrays.Find(ref byResTypeResLevel, (resType, resLevel), static row => (row.ResType, row.ResLevel));

    public string GetBlockName(int resType, int resLevel) => GetRessourceInfo(resType, resLevel)?.Remark ?? "";

    public ResourcesblockInfo? GetResourcesblockInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);

    public ResourcesblockInfo? GetRscByCard(string? card) =>
        string.IsNullOrEmpty(card) ? null : mArrays.Find(ref byCard, card, static row => row.OccupyCard);
}

[MemoryPackable]
public sealed partial class ResourcesblockInfo
{
    public int ID { get; set; }
    public int ResType { get; set; }
    public int ResLevel { get; set; }
    public int Output { get; set; }
    public string Remark { get; set; } = "";
    public string OccupyDesc { get; set; } = "";
    public int OccupyType { get; set; }

    /// <summary>Whether only alliances can occupy the tile, not single players.</summary>
    [MemoryPackIgnore]
    public bool IsForAlliances => OccupyType == 1;

    public int OutputType { get; set; }
    public bool bShowTag { get; set; }
    public string OccupyBuff { get; set; } = "";
    public string OccupyCard { get; set; } = "";
    public int dropID { get; set; }
    public string Icon { get; set; } = "";
}
