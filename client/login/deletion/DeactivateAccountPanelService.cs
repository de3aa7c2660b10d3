namespace Ordovan.GameLogic.Service;

/// <summary>Not in use.</summary>
public sealed class DeactivateAccountPanelService : WindowService<DeactivateAccountPanel>;
