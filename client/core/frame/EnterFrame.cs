/*
 * Declares a sealed class without members, so its instances carry no state.
 */
namespace Ordovan.GameLogic.Utils;

public sealed class EnterFrame
{
}
