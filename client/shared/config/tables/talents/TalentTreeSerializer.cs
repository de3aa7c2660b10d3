using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The talents of each tree, with the points in other talents that unlock them.</summary>
public sealed partial class TalentTreeSerializer : Serializer<TalentTreeInfo>, ITableFile
{
    public static string FileName => "TalentTree";

    Dictionary<(int TreeID, int PointID), TalentTreeInfo>? byTreeIDPointID;

    public TalentTreeInfo? GetTalentTreeInfoByPointID(int treeID, int pointID) =>
        mArrays.FindLast(ref byTreeIDPointID, (treeID, pointID), static row => (row.TreeID, row.PointID));
}

/// <summary>A talent in its tree.</summary>
[MemoryPackable]
public sealed partial class TalentTreeInfo
{
    public int ID { get; set; }

    /// <summary>The tree that the talent belongs to; -1 for inborn talents.</summary>
    public int TreeID { get; set; }

    /// <summary>The number of the talent.</summary>
    public int PointID { get; set; }

    /// <summary>1 if one of the required talents is enough, 0 if all are needed.</summary>
    public int Either { get; set; }

    /// <summary>The other talents that this one requires, each with its level.</summary>
    public List<II_ItemInfo> ConditonPointID { get; set; } = [];
}
