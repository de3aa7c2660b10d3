/*
 * Offers a Destroy that does nothing, as no state is held.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class CityPoolHelper
{
    public void Destroy() { }
}
