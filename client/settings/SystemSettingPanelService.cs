namespace Ordovan.GameLogic.Service;

public sealed class SystemSettingPanelService : ShellService;
