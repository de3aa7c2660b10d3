/*
 * Declares a sealed class without members, so its instances hold no state.
 */
namespace Ordovan.GameLogic.Tools;

public sealed class UtilTools
{
}
