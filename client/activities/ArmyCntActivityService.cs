namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until rewards for large armies are given.</summary>
public sealed class ArmyCntActivityService : ShellService;
