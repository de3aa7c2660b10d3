namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until players can chat.</summary>
public sealed class ChatPanelService : ShellService
{
    public void FrefreshChatPanel(ChatData chatData, bool history) { }
}
