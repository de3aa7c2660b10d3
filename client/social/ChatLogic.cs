/*
 * Connect only leaves a note through Shell; Init and Rest do nothing.
 */
namespace Ordovan.GameLogic.Chat;

public sealed class ChatLogic
{
    public void Init() { }
    public void Connect() => Shell.Note("The chat");
    public void Rest() { }
}
