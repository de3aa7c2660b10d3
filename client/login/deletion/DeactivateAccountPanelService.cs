namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for deleting the account. It opens from the settings, on platforms that can delete accounts.
/// </summary>
public sealed class DeactivateAccountPanelService : WindowService<DeactivateAccountPanel>;
