namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a hero has his own window.</summary>
public sealed class NewHeroCardInfoPanelSvr : ShellService;
