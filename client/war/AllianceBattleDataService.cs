namespace Ordovan.GameLogic.Service;

/// <summary>A service without data: the list of battles is dropped when its window closes.</summary>
public sealed class AllianceBattleDataService : BaseService;
