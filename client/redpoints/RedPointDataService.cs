namespace Ordovan.GameLogic.Service;

public sealed class RedPointDataService : ShellService
{
    /// <summary>Told by this service when the server marks something as new.</summary>
    public const int RecordChanged = 123456;

    public RedPointRecord? mRedPointRecord => null;
    public bool WelfareRedpointState => false;
}
