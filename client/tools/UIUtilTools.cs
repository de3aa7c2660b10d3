namespace Ordovan.GameLogic.Tools;

public sealed class UIUtilTools
{
}
