namespace Ordovan.GameLogic.Net;

public sealed partial class ArmyInfo
{
    /// <summary>The value that the server sends for <see cref="CanBeCalledHome"/>. 0 means that the army can.</summary>
    public int nCanWithdraw => _nCanWithdraw;
}
