namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes can rise by a star.</summary>
public sealed class HeroCardAdvancePanelService : ShellService;
