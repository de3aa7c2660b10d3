namespace Ordovan.GameLogic.Service;

/// <summary>The list of rewards in a window that stays until the player closes it. It is opened by its name.</summary>
public sealed class AwardPanelService : RewardListService<AwardPanel>;
