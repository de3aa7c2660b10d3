namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the server's marks of what is new are kept.</summary>
public sealed class RedPointDataService : ShellService
{
    /// <summary>Told by this service when the server marks something as new.</summary>
    public const int RecordChanged = 123456;

    public RedPointRecord? mRedPointRecord => null;
    public bool WelfareRedpointState => false;
}
