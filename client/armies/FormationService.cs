namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies choose a formation.</summary>
public sealed class FormationService : ShellService;
