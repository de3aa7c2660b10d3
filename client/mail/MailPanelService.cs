namespace Ordovan.GameLogic.Service;

public sealed class MailPanelService : ShellService;
