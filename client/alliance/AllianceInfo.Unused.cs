namespace Ordovan.GameLogic.Service;

// Values that nothing reads.
public sealed partial class AllianceInfo
{
    bool isHandingOver;

    /// <summary>1 while the leadership is being handed over, otherwise 0.</summary>
    public int UnderLeaderTrans => isHandingOver ? 1 : 0;

    /// <summary><see cref="IsClosed"/> as a number.</summary>
    public int CloseDiplomacy => IsClosed ? 1 : 0;
}
