namespace Ordovan.GameLogic.Service;

/// <summary>Tells what the piece does that it is started with.</summary>
public sealed class EquipPropPanelService : WindowService<UI.EquipPropPanel>;
