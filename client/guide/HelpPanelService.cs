namespace Ordovan.GameLogic.Service;

/// <summary>
/// Help about the end of peace. It opens automatically on the last day of peace, once on each device.
/// </summary>
public sealed class HelpPanelService : WindowService<HelpPanel>;
