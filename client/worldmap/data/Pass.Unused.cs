namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. A mountain pass between two areas, which this map doesn't have.</summary>
public sealed class Pass : MapConnectElementBase
{
    public int end;
}
