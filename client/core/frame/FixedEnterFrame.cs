/*
 * Declares a sealed class with no fields and no methods.
 */
namespace Ordovan.GameLogic.Utils;

public sealed class FixedEnterFrame
{
}
