namespace Ordovan.GameLogic.Service;

/// <summary>
/// An offer in the nation's shop or the conquerors' shop. Name and picture are those of the first item in its reward.
/// </summary>
public abstract record RewardGood
{
    /// <summary>The id of the offer.</summary>
    public int ShopID { get; set; }
    public int Price { get; set; }
    public string? ItemID { get; set; }

    /// <summary>The text key of the offer's name. For a buff, it is the name itself.</summary>
    public string? ItemNameStr { get; set; }

    /// <summary>The path of the offer's picture.</summary>
    public string? ItemResPath { get; set; }
    public ItemType ItemType { get; set; }
    public int ItemCount { get; set; }
    public int Color { get; set; }

    public abstract CSType Currency { get; }

    /// <summary>Sets name, picture and amount to those of the first item in a reward.</summary>
    /// <returns>False if the reward is empty.</returns>
    public bool TakeReward(string reward)
    {
        if (RewardItems.Of(reward) is not [var first, ..])
            return false;
        ItemID = first.ItemID;
        ItemNameStr = first.ItemNameStr;
        ItemResPath = first.ItemResPath;
        ItemType = first.itemType;
        ItemCount = first.ItemCount;
        Color = first.Color;
        return true;
    }
}
