namespace Ordovan.GameLogic.Service;

public sealed class SceneServiceManager
{
}
