namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the settings have their window.</summary>
public sealed class SystemSettingPanelService : ShellService;
