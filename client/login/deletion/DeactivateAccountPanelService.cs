namespace Ordovan.GameLogic.Service;

/// <summary>Nobody opens it yet.</summary>
public sealed class DeactivateAccountPanelService : WindowService<DeactivateAccountPanel>;
