namespace Ordovan.GameLogic.Service;

public sealed class DeactivateAccountPanelService : WindowService<DeactivateAccountPanel>;
