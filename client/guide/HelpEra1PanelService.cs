namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is help for the first era.</summary>
public sealed class HelpEra1PanelService : ShellService;
