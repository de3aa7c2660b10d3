namespace Ordovan.GameLogic.Service;

/// <summary>Has nothing to keep: the list of battles lives as long as its window.</summary>
public sealed class AllianceBattleDataService : BaseService;
