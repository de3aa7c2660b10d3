namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes learn to lead other soldiers.</summary>
public sealed class HeroSoldierDataService : ShellService;
