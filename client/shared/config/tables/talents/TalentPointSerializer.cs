using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The positions of the talents in the picture of their tree.</summary>
public sealed class TalentPointSerializer : Serializer<TalentPointInfo>, ITableFile
{
    public static string FileName => "TalentPoint";

    Dictionary<(int TreeID, string PointName), TalentPointInfo>? byTreeIDPointName;

    public TalentPointInfo? GetTalentPointInfo(int treeID, string pointName) =>
        mArrays.Find(ref byTreeIDPointName, (treeID, pointName), static row => (row.TreeID, row.PointName));
}

[MemoryPackable]
public sealed partial class TalentPointInfo
{
    public int TreeID { get; set; }
    public string PointName { get; set; } = "";
    public int PointID { get; set; }
}
