namespace Ordovan.GameLogic.Net;

public sealed partial class PlayerGridInfo
{
    /// <summary>The older name of <see cref="ProtectedUntil"/>.</summary>
    public long mDelayedTime
    {
        get => ProtectedUntil;
        set => ProtectedUntil = value;
    }
}
