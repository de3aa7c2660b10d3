namespace Ordovan.GameLogic.Tools;

public sealed partial class UIUtilTools
{
}
