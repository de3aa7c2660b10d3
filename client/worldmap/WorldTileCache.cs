/*
 * Takes part in updates as a helper, but its Update does nothing and it stores no tiles.
 */
namespace Ordovan.Core.Helpers;

public sealed class WorldTileCache : BaseHelper, IUpdate
{
    public void Update() { }
}
