namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a window lists the player's armies that are attacked.</summary>
public sealed class FightNoticePanelService : ShellService;
