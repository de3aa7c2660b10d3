namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes can be trained.</summary>
public sealed class TrainGeneralPanelService : ShellService;
