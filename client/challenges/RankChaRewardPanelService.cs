namespace Ordovan.GameLogic.Service;

/// <summary>The service for the rewards of the ranked challenge.</summary>
public sealed class RankChaRewardPanelService : WindowService<RankChaRewardPanel>;
