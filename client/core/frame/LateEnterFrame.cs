/*
 * Declares a sealed class in the Utils namespace, without any members.
 */
namespace Ordovan.GameLogic.Utils;

public sealed class LateEnterFrame
{
}
