/*
 * Declares a sealed class without members, so its instances carry no state.
 */
namespace Ordovan.GameLogic.Tools;

public sealed class LateEnterFrame
{
}
