/*
 * Declares an effect manager whose Init does nothing and keeps no state.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class EffectManager
{
    public void Init() { }
}
