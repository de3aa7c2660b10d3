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

/// <summary>A prize of a contest, with the scores that a player needs for it.</summary>
public sealed class AllianceActivityTaskInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The text key of what the player must achieve.</summary>
    public string DescID { get; } = Text(row, "@DescID");

    /// <summary>The prize, as an id in the table Reward.</summary>
    public string RewardID { get; } = Text(row, "@RewardID");

    /// <summary>Not in use: the table has no such column.</summary>
    public List<int> DropGroupID { get; } = ParseInt32List(Text(row, "@DropGroupID"), ',');

    readonly (int Min, int Max) win = Range(Text(row, "@WinScore"));
    readonly (int Min, int Max) lost = Range(Text(row, "@LostScore"));
    readonly (int Min, int Max) exploit = Range(Text(row, "@Exploit"));

    /// <summary>The lowest score for the prize if the player's alliance holds the city.</summary>
    public int MinWinScore => win.Min;

    /// <summary>The highest score for the prize if the player's alliance holds the city.</summary>
    public int MaxWinScore => win.Max;

    /// <summary>The lowest score for the prize if the player's alliance doesn't hold the city.</summary>
    public int MinLoseScore => lost.Min;

    /// <summary>The highest score for the prize if the player's alliance doesn't hold the city.</summary>
    public int MaxLoseScore => lost.Max;

    /// <summary>The lowest exploit in the war for the prize.</summary>
    public int MinExploit => exploit.Min;

    /// <summary>The highest exploit in the war for the prize.</summary>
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
