namespace Ordovan.GameLogic.Service;

public sealed class UserContractPanelService : WindowService<UserContractPanel>;
