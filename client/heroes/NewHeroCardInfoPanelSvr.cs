namespace Ordovan.GameLogic.Service;

public sealed class NewHeroCardInfoPanelSvr : ShellService;
