namespace Ordovan.GameLogic.UI;

/// <summary>
/// The reward for a stage of the hero challenge. Its icon and name are those of the first item in it.
/// </summary>
public sealed class GernalRewardItemData : IItemRow, IRowAbout
{
    public object About => Level;

    /// <summary>The stage of the challenge that brings the reward.</summary>
    public int Level { get; private set; }
    public int AwardID { get; private set; }
    public GernaerRewardStatus State { get; private set; }

    public string ItemID { get; private set; } = "";
    public int ItemCount { get; private set; }
    public ItemType itemType { get; private set; }

    /// <summary>The path of the first item's picture.</summary>
    public string ItemResPath { get; private set; } = "";

    /// <summary>The text key of the first item's name. For a buff, it is the name itself.</summary>
    public string ItemNameStr { get; private set; } = "";
    public int Color { get; private set; }

    /// <summary>Sets the reward, and takes its icon, name and amount from the first item in it.</summary>
    public void UpdateData(int level, int awardID, GernaerRewardStatus state)
    {
        Level = level;
        AwardID = awardID;
        State = state;
        if (RewardItems.Of(awardID.ToString()).FirstOrDefault() is not { } firstItem)
            return;
        ItemID = firstItem.ItemID;
        ItemCount = firstItem.ItemCount;
        itemType = firstItem.itemType;
        ItemResPath = firstItem.ItemResPath;
        ItemNameStr = firstItem.ItemNameStr;
        Color = firstItem.Color;
    }

    /// <summary>Returns the rewards from the server's answer, sorted by the stage of the challenge.</summary>
    public static List<GernalRewardItemData> ReadAll(ChallengeRewards answer)
    {
        var rewards = new List<GernalRewardItemData>();
        foreach (var row in answer.Rewards)
        {
            var reward = new GernalRewardItemData();
            reward.UpdateData(row.Stage, row.Award, row.Status);
            rewards.Add(reward);
        }
        rewards.Sort(static (one, other) => one.Level.CompareTo(other.Level));
        return rewards;
    }
}
