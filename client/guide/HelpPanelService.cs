namespace Ordovan.GameLogic.Service;

/// <summary>Help that opens automatically once, on the last day of peace.</summary>
public sealed class HelpPanelService : WindowService<HelpPanel>;
