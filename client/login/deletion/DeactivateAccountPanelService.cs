namespace Ordovan.GameLogic.Service;

/// <summary>Opened from the settings, where the platform can delete accounts.</summary>
public sealed class DeactivateAccountPanelService : WindowService<DeactivateAccountPanel>;
