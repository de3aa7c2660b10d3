namespace Ordovan.GameLogic.Manager;

public sealed class CameraManager
{
    public void Destroy() { }
}
