namespace Ordovan.GameLogic.Service;

public sealed class FriendsPanelService : ShellService;
