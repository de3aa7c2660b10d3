namespace Ordovan.GameLogic.Service;

/// <summary>Opens by itself once, on the last day of peace.</summary>
public sealed class HelpPanelService : WindowService<HelpPanel>;
