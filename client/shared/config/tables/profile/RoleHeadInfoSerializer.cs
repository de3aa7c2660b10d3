using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The portraits of players and heroes.</summary>
public sealed class RoleHeadInfoSerializer : Serializer<RoleHeadInfo>, ITableFile
{
    public static string FileName => "RoleHeadInfo";

    Dictionary<string, RoleHeadInfo>? byIconName;
    Dictionary<int, RoleHeadInfo>? byHeadID;

    public List<RoleHeadInfo> GetHeroIcons(int headType) =>
        mArrays.All(headType, static (row, key) => row.HeadType == key);

    public int GetHeadId(string? headIcon) =>
        mArrays.Find(ref byIconName, headIcon, static row => row.IconName)?.HeadID ?? 0;

    public RoleHeadInfo? GetHead(int HeadID) => mArrays.Find(ref byHeadID, HeadID, static row => row.HeadID);

    public string GetHeadIcon(int HeadID) => GetHead(HeadID)?.IconName ?? "";

    // ---------- not in use

    public RoleHeadInfo[] GetArray() => mArrays ?? [];
}

[MemoryPackable]
public sealed partial class RoleHeadInfo
{
    public int HeadType { get; set; }
    public string IconName { get; set; } = "";
    public int HeadID { get; set; }
    public int Color { get; set; }
    public int NameArea { get; set; }
    public string Redun1 { get; set; } = "";
    public string Redun2 { get; set; } = "";
}
