namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes take offices.</summary>
public sealed class HeroAssistDataService : ShellService;
