namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The drops: which groups of items a reward can contain.</summary>
public sealed class DDropGroupSerializer : XmlSerializer<DDropGroupInfo>, IWorldFile
{
    public static string FileName => WorldIndex("DropGroupConf");

    Dictionary<int, DDropGroupInfo>? byDropGroupID;

    protected override DDropGroupInfo Read(XMLNode row) => new(row);

    public DDropGroupInfo? GetByItemGroupID(int groupID) =>
        mArrays.Find(ref byDropGroupID, groupID, static row => row.DropGroupID);
}

public sealed class DDropGroupInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int DropGroupID { get; } = Int(row, "@DropGroupID");
    public List<II_ItemInfo> ItemGroupList { get; } = ParseListII<II_ItemInfo>(Text(row, "@ItemGroupList"), ';');
}
