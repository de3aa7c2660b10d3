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
    public int RoundID { get; } = Int(row, "@RoundID");
    public int BeginDialogID { get; } = Int(row, "@BeginDialogID");
    public int WinDialogID { get; } = Int(row, "@WinDialogID");
    public int FailureDialogID { get; } = Int(row, "@FailureDialogID");
    public int DrawDialogID { get; } = Int(row, "@DrawDialogID");
    public int AllFailureDailogID { get; } = Int(row, "@AllFailureDailogID");
}
