namespace Ordovan.GameLogic.UI;

/// <summary>An item that a treasure can contain, in a list.</summary>
[Layout("ItemCell")]
public sealed class TreasureRewardCell : ItemIconCell
{
    public override void SetData(object? value)
    {
        if (value is not TreasureRewardCellData reward)
            return;
        base.SetData(new PropItemCellClass2.ItemData(reward.strID, reward.count));
        mPropItem.ShowRandom(reward.showRewardPercent);
    }
}

/// <summary>An item that a treasure can contain.</summary>
/// <param name="showRewardPercent">Whether the treasure contains the item only by chance.</param>
public sealed record TreasureRewardCellData(string strID, int count, bool showRewardPercent);
