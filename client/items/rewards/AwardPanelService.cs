namespace Ordovan.GameLogic.Service;

/// <summary>Rewards in a window that stays until the player closes it. It opens by its name.</summary>
public sealed class AwardPanelService : RewardListService<AwardPanel>;
