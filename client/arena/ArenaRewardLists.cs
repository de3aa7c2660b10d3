namespace Ordovan.GameLogic.UI;

/// <summary>A helper for horizontal lists of rewards.</summary>
static class ArenaRewardLists
{
    /// <summary>Shows the items that these rewards contain. Equal items are added up.</summary>
    /// <param name="rewards">The IDs of the rewards.</param>
    public static void ShowRewards(LoopHorizontalScrollRect list, List<string> rewards) =>
        list.Fill(RewardItems.AddUp(RewardItems.Of(rewards)));
}
