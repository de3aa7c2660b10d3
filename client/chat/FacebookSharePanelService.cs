namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until pictures can be shared.</summary>
public sealed class FacebookSharePanelService : ShellService;
