namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The prizes of the contests, and a few pieces of advice that are listed in the same way.</summary>
public sealed class AllianceActivityTaskSerializer : XmlSerializer<AllianceActivityTaskInfo>, ITableFile
{
    public static string FileName => "AllianceActivityTask";

    Dictionary<string, AllianceActivityTaskInfo>? byID;

    protected override AllianceActivityTaskInfo Read(XMLNode row) => new(row);

    public AllianceActivityTaskInfo? GetAllianceActivityTaskInfo(string ID) =>
        mArrays.FindLast(ref byID, ID, static row => row.ID);
}

/// <summary>A prize of a contest, or a piece of advice.</summary>
public sealed partial class AllianceActivityTaskInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The text key of what the player must achieve, or of a piece of advice.</summary>
    public string DescID { get; } = Text(row, "@DescID");

    /// <summary>The prize, as an id in the table Reward; empty for advice.</summary>
    public string RewardID { get; } = Text(row, "@RewardID");

    /// <summary>
    /// Groups of items that the prize can contain, too. Always empty in this world, whose table has no such column.
    /// </summary>
    public List<int> DropGroupID { get; } = ParseInt32List(Text(row, "@DropGroupID"), ',');

    /// <summary>What a fighter must achieve for this prize, if it is for a war.</summary>
    public WarPrize War { get; } =
        WarPrize.Read(Text(row, "@Exploit"), Text(row, "@WinScore"), Text(row, "@LostScore"));
}
