namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes have talents.</summary>
public sealed class HeroTalentDataService : ShellService;
