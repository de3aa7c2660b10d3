namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The prizes of the contests between alliances.</summary>
public sealed class AllianceActivityTaskSerializer : XmlSerializer<AllianceActivityTaskInfo>, ITableFile
{
    public static string FileName => "AllianceActivityTask";

    Dictionary<string, AllianceActivityTaskInfo>? byID;

    protected override AllianceActivityTaskInfo Read(XMLNode row) => new(row);

    public AllianceActivityTaskInfo? GetAllianceActivityTaskInfo(string ID) =>
        mArrays.FindLast(ref byID, ID, static row => row.ID);
}

public sealed class AllianceActivityTaskInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string DescID { get; } = Text(row, "@DescID");
    public string RewardID { get; } = Text(row, "@RewardID");
    public List<int> DropGroupID { get; } = ParseInt32List(Text(row, "@DropGroupID"), ',');

    readonly (int Min, int Max) win = Range(Text(row, "@WinScore"));
    readonly (int Min, int Max) lost = Range(Text(row, "@LostScore"));
    readonly (int Min, int Max) exploit = Range(Text(row, "@Exploit"));

    public int MinWinScore => win.Min;
    public int MaxWinScore => win.Max;
    public int MinLoseScore => lost.Min;
    public int MaxLoseScore => lost.Max;
    public int MinExploit => exploit.Min;
    public int MaxExploit => exploit.Max;

    /// <summary>Parses a range such as 10-20. A single number means "from there on".</summary>
    static (int, int) Range(string text) =>
        text.Split('-') switch
        {
            [""] => default,
            [var min] => (Tolerant.Int(min), int.MaxValue),
            [var min, var max] => (Tolerant.Int(min), Tolerant.Int(max)),
            _ => default,
        };
}
