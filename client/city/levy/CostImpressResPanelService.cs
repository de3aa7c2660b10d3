namespace Ordovan.GameLogic.Service;

/// <summary>The window for paid levies. Argument: the kind of resource that is selected first.</summary>
public sealed class CostImpressResPanelService : LevyService<CostImpressResPanel>;
