namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until players have friends.</summary>
public sealed class FriendsPanelService : ShellService;
