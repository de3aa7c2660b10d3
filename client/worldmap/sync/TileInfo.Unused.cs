namespace Ordovan.GameLogic.Scene.World;

public sealed partial class TileInfo
{
    /// <summary>The older name of <see cref="ProtectedUntil"/>.</summary>
    public long OccupiedRestTime
    {
        get => ProtectedUntil;
        set => ProtectedUntil = value;
    }
}
