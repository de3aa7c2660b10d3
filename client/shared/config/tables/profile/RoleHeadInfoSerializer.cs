using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The portraits of players and heroes.</summary>
public sealed class RoleHeadInfoSerializer : Serializer<RoleHeadInfo>, ITableFile
{
    public static string FileName => "RoleHeadInfo";

    Dictionary<int, RoleHeadInfo>? byHeadID;

    /// <summary>Returns the portraits of one kind.</summary>
    /// <param name="headType">0 for the portraits of players, 4 for those of heroes.</param>
    public List<RoleHeadInfo> GetHeroIcons(int headType) =>
        mArrays.All(headType, static (row, key) => row.HeadType == key);

    public RoleHeadInfo? GetHead(int HeadID) => mArrays.Find(ref byHeadID, HeadID, static row => row.HeadID);

    /// <summary>Returns the name of a portrait's picture, or an empty text.</summary>
    public string GetHeadIcon(int HeadID) => GetHead(HeadID)?.IconName ?? "";

    // ---------- not in use

    Dictionary<string, RoleHeadInfo>? byIconName;

    /// <summary>Returns the id of the portrait with this picture, or 0 if there is none.</summary>
    public int GetHeadId(string? headIcon) =>
        mArrays.Find(ref byIconName, headIcon, static row => row.IconName)?.HeadID ?? 0;

    public RoleHeadInfo[] GetArray() => mArrays ?? [];
}

/// <summary>A portrait that players can use.</summary>
[MemoryPackable]
public sealed partial class RoleHeadInfo
{
    /// <summary>0 for portraits that everybody can use, 4 for those of heroes.</summary>
    public int HeadType { get; set; }

    /// <summary>The id of the hero in the portrait, which is also the name of the portrait's picture.</summary>
    public string IconName { get; set; } = "";

    /// <summary>The number of the portrait.</summary>
    public int HeadID { get; set; }

    /// <summary>The quality of the portrait, usually that of the hero.</summary>
    public int Color { get; set; }

    // ---------- not in use: the table has no such columns

    public int NameArea { get; set; }
    public string Redun1 { get; set; } = "";
    public string Redun2 { get; set; } = "";
}
