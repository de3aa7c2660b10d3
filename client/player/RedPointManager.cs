namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
}
