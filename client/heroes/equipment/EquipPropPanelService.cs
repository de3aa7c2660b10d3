namespace Ordovan.GameLogic.Service;

/// <summary>The service for the effects of a piece of equipment. The argument is the piece.</summary>
public sealed class EquipPropPanelService : WindowService<UI.EquipPropPanel>;
