namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until members give each other presents.</summary>
public sealed class RedPacketPanelService : ShellService;
