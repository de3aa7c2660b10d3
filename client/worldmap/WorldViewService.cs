/*
 * Accepts calls to update the view and disable army lighting without any effect, as both bodies
 * are empty.
 */
namespace Ordovan.GameLogic.Service;

public sealed class WorldViewService : ShellService
{
    public void UpdateViewValue() { }
    public void DisableArmyLighting() { }
}
