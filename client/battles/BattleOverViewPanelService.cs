namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until battles are reported.</summary>
public sealed class BattleOverViewPanelService : ShellService;
