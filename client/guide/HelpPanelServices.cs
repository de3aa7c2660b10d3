namespace Ordovan.GameLogic.Service;

/// <summary>
/// Help about the end of peace. It opens automatically on the last day of peace, once on each device.
/// </summary>
public sealed class HelpPanelService : WindowService<HelpPanel>;

/// <summary>The window with help for the time of peace.</summary>
public sealed class HelpEra0PanelService : WindowService<HelpEra0Panel>;

/// <summary>The window with help for the time in which players can fight each other.</summary>
public sealed class HelpEra1PanelService : WindowService<HelpEra1Panel>;
