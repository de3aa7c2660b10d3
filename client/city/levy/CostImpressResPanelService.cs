namespace Ordovan.GameLogic.Service;

/// <summary>Opened with the kind of resource to begin with.</summary>
public sealed class CostImpressResPanelService : ForceCollectService<CostImpressResPanel>;
