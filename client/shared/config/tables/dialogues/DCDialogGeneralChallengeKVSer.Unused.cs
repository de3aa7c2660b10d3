/*
 * Finds a stage of the hero challenge from a dialogue id, the reverse of reading the ids from the
 * row that GetByRoundID returns. Each lookup compares one column and returns one row, so stages
 * that share a dialogue can't be told apart.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DCDialogGeneralChallengeKVSer
{
    public DCDialogGeneralChallengeKVInfo? GetByBeginDialogID(int begindialogid) =>
        mArrays.First(begindialogid, static (row, key) => row.BeginDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByWinDialogID(int windialogid) =>
        mArrays.First(windialogid, static (row, key) => row.WinDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByFailureDialogID(int failuredialogid) =>
        mArrays.First(failuredialogid, static (row, key) => row.FailureDialogID == key);

    public DCDialogGeneralChallengeKVInfo? GetByDrawDialogID(int drawdialogid) =>
        mArrays.First(drawdialogid, static (row, key) => row.DrawDialogID == key);

    /// <summary>
    /// A draw has its own column, so its id matches here only if the row repeats it.
    /// </summary>
    public DCDialogGeneralChallengeKVInfo? GetByAllFailureDailogID(int allfailuredailogid) =>
        mArrays.First(allfailuredailogid, static (row, key) => row.AllFailureDailogID == key);
}
