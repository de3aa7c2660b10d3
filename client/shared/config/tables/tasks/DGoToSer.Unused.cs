/*
 * Finds a destination by one of its texts, compared exactly and with case; unlike GetByID, these
 * lookups keep no index, so each call searches the rows again.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DGoToSer
{
    public DGoToInfo? GetByTargetPos(string targetpos) =>
        mArrays.First(targetpos, static (row, key) => row.TargetPos == key);

    public DGoToInfo? GetByShowMsgBox(string showmsgbox) =>
        mArrays.First(showmsgbox, static (row, key) => row.ShowMsgBox == key);

    public DGoToInfo? GetByShowSystemText(string showsystemtext) =>
        mArrays.First(showsystemtext, static (row, key) => row.ShowSystemText == key);
}
