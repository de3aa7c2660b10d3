using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DDropGroupSerializer"/>.</summary>
public sealed class DropGroupConfSerializer : Serializer<DropGroupConfInfo>, ITableFile
{
    public static string FileName => "DropGroupConf";

    // ---------- not in use

    Dictionary<int, DropGroupConfInfo>? byDropGroupID;

    public DropGroupConfInfo? GetByItemGroupID(int groupID) =>
        mArrays.Find(ref byDropGroupID, groupID, static row => row.DropGroupID);
}

[MemoryPackable]
public sealed partial class DropGroupConfInfo
{
    public int ID { get; set; }

    /// <summary>The number by which other tables refer to the drop.</summary>
    public int DropGroupID { get; set; }

    /// <summary>The item groups. The player gets something from each. The second number isn't used.</summary>
    public List<II_ItemInfo> ItemGroupList { get; set; } = [];
}
