namespace Ordovan.GameLogic.Service;

/// <summary>Has smiths make equipment.</summary>
public sealed class EquipCompoundPanelService : WindowService<EquipCompoundPanel>;
