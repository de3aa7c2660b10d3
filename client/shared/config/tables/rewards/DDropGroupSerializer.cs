namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The drops: which groups of items a reward can contain.</summary>
public sealed class DDropGroupSerializer : XmlSerializer<DDropGroupInfo>, IWorldFile
{
    public static string FileName => WorldIndex("DropGroupConf");

    Dictionary<int, DDropGroupInfo>? byDropGroupID;

    protected override DDropGroupInfo Read(XMLNode row) => new(row);

    /// <summary>Returns a drop.</summary>
    /// <param name="groupID">The number of the drop, not of an item group.</param>
    public DDropGroupInfo? GetByItemGroupID(int groupID) =>
        mArrays.Find(ref byDropGroupID, groupID, static row => row.DropGroupID);
}

/// <summary>A drop: the groups of items that a reward consists of.</summary>
public sealed class DDropGroupInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The number by which other tables refer to the drop.</summary>
    public int DropGroupID { get; } = Int(row, "@DropGroupID");

    /// <summary>The item groups. The player gets something from each. The second number isn't used.</summary>
    public List<II_ItemInfo> ItemGroupList { get; } = ParseListII<II_ItemInfo>(Text(row, "@ItemGroupList"), ';');
}
