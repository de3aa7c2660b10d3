namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is help.</summary>
public sealed class HelpPanelService : ShellService;
