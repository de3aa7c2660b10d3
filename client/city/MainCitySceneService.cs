namespace Ordovan.GameLogic.Service;

public sealed class MainCitySceneService : ShellService
{
    public void FreshBounds() { }
}
