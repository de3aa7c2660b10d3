namespace Ordovan.GameLogic.Service;

public sealed class ChatPanelService : ShellService;
