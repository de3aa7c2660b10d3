namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues at the stages of the hero challenge.</summary>
public sealed class DCDialogGeneralChallengeKVSer : XmlSerializer<DCDialogGeneralChallengeKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogGeneralChallengeKV");

    protected override DCDialogGeneralChallengeKVInfo Read(XMLNode row) => new(row);

    public DCDialogGeneralChallengeKVInfo? GetByRoundID(int roundid) =>
        mArrays.First(roundid, static (row, key) => row.RoundID == key);

    // ---------- not in use

    public DCDialogGeneralChallengeKVInfo? GetByBeginDialogID(int begindialogid) =>
        mArrays.First(begindialogid, static (row, key) => row.BeginDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByWinDialogID(int windialogid) =>
        mArrays.First(windialogid, static (row, key) => row.WinDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByFailureDialogID(int failuredialogid) =>
        mArrays.First(failuredialogid, static (row, key) => row.FailureDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByDrawDialogID(int drawdialogid) =>
        mArrays.First(drawdialogid, static (row, key) => row.DrawDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByAllFailureDailogID(int allfailuredailogid) =>
        mArrays.First(allfailuredailogid, static (row, key) => row.AllFailureDailogID == key);
}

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
