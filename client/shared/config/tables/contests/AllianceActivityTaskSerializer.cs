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

/// <summary>A prize of a contest, with the scores that a player needs for it in a war.</summary>
public sealed class AllianceActivityTaskInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The text key of what the player must achieve, or of a piece of advice.</summary>
    public string DescID { get; } = Text(row, "@DescID");

    /// <summary>The prize, as an id in the table Reward; empty for advice.</summary>
    public string RewardID { get; } = Text(row, "@RewardID");

    /// <summary>Always empty, because the table has no such column.</summary>
    public List<int> DropGroupID { get; } = ParseInt32List(Text(row, "@DropGroupID"), ',');

    readonly PrizeRange win = PrizeRange.Read(Text(row, "@WinScore"));
    readonly PrizeRange lost = PrizeRange.Read(Text(row, "@LostScore"));
    readonly PrizeRange exploit = PrizeRange.Read(Text(row, "@Exploit"));

    /// <summary>
    /// How much damage a player must do to the walls in a war for this prize, if their alliance holds the city.
    /// </summary>
    public int MinWinScore => win.Min;

    /// <summary>
    /// The most damage to the walls for which players get this prize and not a better one, if their alliance holds the
    /// city.
    /// </summary>
    public int MaxWinScore => win.Max;

    /// <summary>
    /// How much damage a player must do to the walls in a war for this prize, if their alliance doesn't hold the city.
    /// </summary>
    public int MinLoseScore => lost.Min;

    /// <summary>
    /// The most damage to the walls for which players get this prize and not a better one, if their alliance doesn't
    /// hold the city.
    /// </summary>
    public int MaxLoseScore => lost.Max;

    /// <summary>How much exploit a player must earn in a war for this prize.</summary>
    public int MinExploit => exploit.Min;

    /// <summary>The most exploit in a war for which players get this prize and not a better one.</summary>
    public int MaxExploit => exploit.Max;
}
