namespace Ordovan.GameLogic.Service;

/// <summary>A great treasure, and the players who have had a share of it so far.</summary>
public sealed record BigTreasureRewardData(int ID, int Type, int RewardCount, int ShownCount, List<string> UserNames);
