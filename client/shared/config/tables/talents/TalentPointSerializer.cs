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

/// <summary>The place of a talent in its tree.</summary>
[MemoryPackable]
public sealed partial class TalentPointInfo
{
    public int TreeID { get; set; }

    /// <summary>The name of the object in the layout that shows the talent.</summary>
    public string PointName { get; set; } = "";

    /// <summary>The number of the talent.</summary>
    public int PointID { get; set; }
}
