namespace Ordovan.GameLogic.Service;

public sealed class GetHeroCradPanelService : ShellService;
