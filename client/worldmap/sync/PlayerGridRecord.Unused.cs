namespace Ordovan.GameLogic.Net;

public sealed partial class PlayerGridInfo
{
    /// <summary>The older name of <see cref="ProtectedUntil"/>.</summary>
    public long mDelayedTime
    {
        get => ProtectedUntil;
        set => ProtectedUntil = value;
    }

    /// <summary>1 if the field can be attacked.</summary>
    public short mIsCanAttack { get; set; }

    /// <summary>The server time at which the player took the field.</summary>
    public long mOwnTime { get; set; }
}
