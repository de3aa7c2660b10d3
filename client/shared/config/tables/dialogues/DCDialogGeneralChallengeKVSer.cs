namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues at the stages of the hero challenge.</summary>
public sealed partial class DCDialogGeneralChallengeKVSer : XmlSerializer<DCDialogGeneralChallengeKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogGeneralChallengeKV");

    protected override DCDialogGeneralChallengeKVInfo Read(XMLNode row) => new(row);

    public DCDialogGeneralChallengeKVInfo? GetByRoundID(int roundid) =>
        mArrays.First(roundid, static (row, key) => row.RoundID == key);
}

/// <summary>The dialogues at one stage of the hero challenge.</summary>
public sealed class DCDialogGeneralChallengeKVInfo(XMLNode row) : DInfoBase
{
    /// <summary>The stage of the hero challenge.</summary>
    public int RoundID { get; } = Int(row, "@RoundID");

    /// <summary>The dialogue before the fight, as an id in the table CDialog.</summary>
    public int BeginDialogID { get; } = Int(row, "@BeginDialogID");

    /// <summary>The dialogue after a victory, as an id in the table CDialog.</summary>
    public int WinDialogID { get; } = Int(row, "@WinDialogID");

    /// <summary>The dialogue after a defeat, as an id in the table CDialog.</summary>
    public int FailureDialogID { get; } = Int(row, "@FailureDialogID");

    /// <summary>The dialogue after a draw, as an id in the table CDialog.</summary>
    public int DrawDialogID { get; } = Int(row, "@DrawDialogID");

    /// <summary>The dialogue after a fight that nobody survived, as an id in the table CDialog.</summary>
    public int AllFailureDailogID { get; } = Int(row, "@AllFailureDailogID");
}
