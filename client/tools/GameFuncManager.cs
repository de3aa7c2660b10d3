namespace Ordovan.GameLogic.GameFuncSwitch;

public sealed class GameFuncManager
{
}
