/*
 * Declares a sealed class with an empty body and no state.
 */
namespace Ordovan.GameLogic.Tools;

public sealed class GoToTools
{
}
