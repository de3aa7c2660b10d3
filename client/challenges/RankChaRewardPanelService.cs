namespace Ordovan.GameLogic.Service;

public sealed class RankChaRewardPanelService : WindowService<RankChaRewardPanel>;
