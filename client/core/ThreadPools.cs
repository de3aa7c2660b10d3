/*
 * Adds a component type that brings no state or behaviour beyond Component.
 */
namespace Ordovan.GameLogic.Tools;

public sealed class ThreadPools : Component
{
}
