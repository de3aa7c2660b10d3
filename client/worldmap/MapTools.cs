/*
 * Both methods have empty bodies, so calling them changes nothing.
 */
namespace Ordovan.GameLogic.Tools;

public sealed class MapTools
{
    public void ClearProvinceFogColor() { }
    public void Destroy() { }
}
