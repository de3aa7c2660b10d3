namespace Ordovan.Core.Helpers;

public sealed class GuiHelper
{
}
