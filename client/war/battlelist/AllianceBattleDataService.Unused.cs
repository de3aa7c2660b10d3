namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: an empty service. <see cref="AllianceBattlePanelService"/> keeps the battles while its window is open.
/// </summary>
public sealed class AllianceBattleDataService : BaseService;
