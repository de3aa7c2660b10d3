namespace Ordovan.GameLogic.Service;

/// <summary>Shows the effects of the piece in the argument.</summary>
public sealed class EquipPropPanelService : WindowService<UI.EquipPropPanel>;
