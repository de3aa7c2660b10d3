namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The list of rewards in a window that stays until the player closes it.</summary>
public sealed class AwardPanelService : RewardListService<AwardPanel>;
