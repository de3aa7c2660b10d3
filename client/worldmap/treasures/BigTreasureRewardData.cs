namespace Ordovan.GameLogic.Service;

/// <summary>The players who got something from a great treasure. Only some of the players are named.</summary>
public sealed record BigTreasureRewardData(int ID, int Type, int RewardCount, int ShownCount, List<string> UserNames);
