namespace Ordovan.GameLogic.Service;

public sealed class FacebookSharePanelService : ShellService;
