namespace Ordovan.GameLogic.UI;

public sealed class CommonUIHelper
{
}
