namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until letters can be read.</summary>
public sealed class MailPanelService : ShellService;
