namespace Ordovan.GameLogic.Service;

// Windows that cards and equipment open.

/// <summary>A shell: answers empty until heroes can be trained.</summary>
public sealed class STrainGeneralPanelService : ShellService;
