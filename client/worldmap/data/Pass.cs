/*
 * A connecting element of the map that adds one number, end, to what its base holds.
 */
namespace Ordovan.GameLogic.Scene.World;

public sealed class Pass : MapConnectElementBase
{
    public int end;
}
