namespace Ordovan.GameLogic.UI;

/// <summary>A cell that is one item icon, for rows of any kind that icons can show. Its layout holds the icon as "Item".</summary>
public abstract class ItemIconCell : ScrollCellBase
{
    [Child("Item")] protected PropItemBase mPropItem = null!;

    /// <summary>Null: a click tells what the thing is.</summary>
    protected virtual Action? Click => null;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is null) return;
        mPropItem.Init(Click);
        if (value is ItemInfo item) mPropItem.SetData(item.ItemID, item.Count);
        else if (value is PropItemCellClass2.ItemData data) mPropItem.SetData(data.strItemId, data.itemAmount);
        else mPropItem.SetData(value, 0, bShowFrame: true, bShowHeroLv: true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}

// The same cell, by the names of the lists that use it. Those of the challenges are still to come.

[Layout("ItemCell")]
public sealed class PropItemCellClass : ItemIconCell;

[Layout("ItemCell")]
public sealed class PropItemCellClass2 : ItemIconCell
{
    public sealed record ItemData(string strItemId, int itemAmount);
}

[Layout("ItemCell")]
public sealed class AwardItemCell : ItemIconCell;

[Layout("ItemCell")]
public sealed class UnLockAwardItem : ItemIconCell;

[Layout("ItemCell")]
public class ChallAwardItem : ItemIconCell;

[Layout("ItemCell")]
public sealed class ChallengeAwardItem : ChallAwardItem;
