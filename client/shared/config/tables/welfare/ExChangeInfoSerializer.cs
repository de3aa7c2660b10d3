namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The exchanges that the game offers to players: what the player gives, and what they get for it.</summary>
public sealed class ExChangeInfoSerializer : XmlSerializer<ExChangeInfo>, ITableFile
{
    public static string FileName => "ExChangeInfo";

    Dictionary<int, ExChangeInfo>? byID;

    protected override ExChangeInfo Read(XMLNode row) => new(row);

    public ExChangeInfo? GetExChangeInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>An exchange that the game offers to players.</summary>
public sealed class ExChangeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The goods that the player gives: a row of the table Reward.</summary>
    public string NeedAwardId { get; } = Text(row, "@NeedAwardId");

    /// <summary>The goods that the player gets: a row of the table Reward.</summary>
    public string ExChangeAId { get; } = Text(row, "@ExChangeAId");
}
