namespace Ordovan.GameLogic.Service;

/// <summary>
/// An empty service. The battles are kept by the service of their window, which drops them when the window closes.
/// </summary>
public sealed class AllianceBattleDataService : BaseService;
