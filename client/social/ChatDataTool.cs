namespace Ordovan.GameLogic.Chat;

public sealed class ChatDataTool
{
    public void Clear() { }
}
