/*
 * Declares a sealed class with no members of its own.
 */
namespace Ordovan.GameLogic.Event;

public sealed class ObjectListenerEvent
{
}
