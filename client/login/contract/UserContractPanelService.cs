namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window with the user agreement.</summary>
public sealed class UserContractPanelService : WindowService<UserContractPanel>;
