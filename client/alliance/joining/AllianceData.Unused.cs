namespace Ordovan.GameLogic.Service;

// Values that nothing reads.
public sealed partial record AllianceData
{
    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public bool IsClosed;

    /// <summary><see cref="IsClosed"/> as a number.</summary>
    public int CloseDiplomacy => IsClosed ? 1 : 0;

    /// <summary><see cref="IsRequested"/> as a number.</summary>
    public int nRequested => IsRequested ? 1 : 0;
}
