namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the service for the window with the effects of a piece of equipment. The argument is the piece.
/// </summary>
public sealed class EquipPropPanelService : WindowService<UI.EquipPropPanel>;
