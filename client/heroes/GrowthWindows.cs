namespace Ordovan.GameLogic.Service;

// Windows that cards and equipment open.

/// <summary>A shell: answers empty until books teach talents.</summary>
public sealed class ObtainFreeTalentPanelService : ShellService;
