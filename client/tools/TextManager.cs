namespace Ordovan.GameLogic.Manager;

public sealed class TextManager
{
}
