namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a partner's players get their gifts.</summary>
public sealed class QQWelfarePanelService : ShellService;
