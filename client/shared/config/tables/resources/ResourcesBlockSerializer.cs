using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The kinds of land on the world map, by type and level. They include open ground and treasures.</summary>
public sealed class ResourcesBlockSerializer : Serializer<ResourcesblockInfo>, ITableFile
{
    public static string FileName => "ResourcesBlock";

    Dictionary<(int ResType, int ResLevel), ResourcesblockInfo>? byResTypeResLevel;
    Dictionary<string, ResourcesblockInfo>? byCard;

    public ResourcesblockInfo? GetRessourceInfo(int resType, int resLevel) =>
        mArrays.Find(ref byResTypeResLevel, (resType, resLevel), static row => (row.ResType, row.ResLevel));

    /// <summary>Returns the text key of the land's name, or an empty text.</summary>
    public string GetBlockName(int resType, int resLevel) => GetRessourceInfo(resType, resLevel)?.Remark ?? "";

    /// <summary>Returns the land that gives this item to its owner's alliance every day, or null.</summary>
    public ResourcesblockInfo? GetRscByCard(string? card) =>
        string.IsNullOrEmpty(card) ? null : mArrays.Find(ref byCard, card, static row => row.OccupyCard);

    // ---------- not in use

    Dictionary<int, ResourcesblockInfo>? byID;

    public ResourcesblockInfo? GetResourcesblockInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>One kind of land at one level.</summary>
[MemoryPackable]
public sealed partial class ResourcesblockInfo
{
    public int ID { get; set; }

    /// <summary>The kind of land, such as 1 to 4 for fields of the four resources.</summary>
    public int ResType { get; set; }
    public int ResLevel { get; set; }

    /// <summary>How much of its resource the land yields per hour.</summary>
    public int Output { get; set; }

    /// <summary>The text key of the land's name.</summary>
    public string Remark { get; set; } = "";

    /// <summary>The text key of the land's description.</summary>
    public string OccupyDesc { get; set; } = "";

    /// <summary>1 if only alliances can hold the land.</summary>
    public int OccupyType { get; set; }

    /// <summary>Whether only alliances can occupy the tile, not single players.</summary>
    [MemoryPackIgnore]
    public bool IsForAlliances => OccupyType == TableFlag.Yes;

    /// <summary>The resource that the land yields, or the kind of its bonus.</summary>
    public int OutputType { get; set; }

    /// <summary>Whether the map shows the land's name.</summary>
    public bool bShowTag { get; set; }

    /// <summary>The buff for the owner, or for all members of the alliance that holds the land.</summary>
    public string OccupyBuff { get; set; } = "";

    /// <summary>The item that all members of the owner's alliance receive every day.</summary>
    public string OccupyCard { get; set; } = "";

    /// <summary>For treasures, the drop group with their contents.</summary>
    public int dropID { get; set; }

    // ---------- not in use

    /// <summary>The name of the land's icon.</summary>
    public string Icon { get; set; } = "";
}
