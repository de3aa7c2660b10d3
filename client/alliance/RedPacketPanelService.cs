namespace Ordovan.GameLogic.Service;

public sealed class RedPacketPanelService : ShellService;
