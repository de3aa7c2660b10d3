namespace Ordovan.GameLogic.Chat;

public sealed class ChatLogic
{
    public void Rest() { }
}
