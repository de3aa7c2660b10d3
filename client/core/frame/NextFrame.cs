/*
 * Declares a sealed class without members, so creating one has no effect.
 */
namespace Ordovan.GameLogic.Utils;

public sealed class NextFrame
{
}
