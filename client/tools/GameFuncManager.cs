namespace Ordovan.GameLogic.GameFuncSwitch;

public sealed class GameFuncManager
{
    public void Reset() { }
    public void Destroy() { }
}
